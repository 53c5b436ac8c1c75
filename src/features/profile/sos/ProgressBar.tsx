import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

/** Shows how accurate the user's location is, in percent. */
export function ProgressBar({ accuracy }: { accuracy: number }) {
  const { business } = useApp();
  return (
    <View style={styles.bar}>
      <View
        style={[styles.fill, { width: `${accuracy}%`, backgroundColor: `${business.color_main_hex}40` }]}
      />
      <Text style={styles.text}>LOCATION {accuracy}% ACCURATE</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignSelf: 'stretch',
    height: 30,
    borderRadius: 15,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  fill: { position: 'absolute', left: 0, top: 0, bottom: 0 },
  text: { ...CommonStyles.heeboMedium, fontSize: 13 },
});
