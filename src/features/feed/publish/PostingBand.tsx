import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Doughnut } from '#/components/waiting/Doughnut';
import { useUploads } from './uploads';

/** Shows the upload progress of posts and listings. */
export function PostingBand() {
  const uploads = useUploads();
  if (!uploads.length) return null;
  return (
    <View aria-live="polite" style={styles.band}>
      <Text style={styles.text}>Posting...</Text>
      {uploads.map(({ id, part }) => {
        const share = Math.round(part * 100);
        return (
          share > 0 && (
            <View key={id} role="progressbar" aria-label="Posted" aria-valuenow={share}>
              <Doughnut size={30} share={share} />
            </View>
          )
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    backgroundColor: Colors.WHITE,
  },
  text: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 15 },
});
