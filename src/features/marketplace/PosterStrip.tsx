import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  /** The full address or the file name of the poster's picture. */
  picture: string;
  poster: string;
  name: string;
  color: string;
  background: string;
}

/** The names of the poster and of the listing, over the listing's picture. */
export function PosterStrip({ picture, poster, name, color, background }: Props) {
  return (
    <View style={styles.strips}>
      <View style={[styles.poster, { backgroundColor: background }]}>
        <Picture source={picture} transformation="c_fill,h_100,w_100" subject="profile" round={32} />
        <Text numberOfLines={1} style={[styles.text, { color }]}>
          {poster}
        </Text>
      </View>
      <View style={styles.name}>
        <Text numberOfLines={1} style={[styles.text, styles.title]}>
          {name}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  strips: { maxWidth: '80%', alignItems: 'flex-start' },
  poster: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 4,
    paddingRight: 16,
    borderTopRightRadius: 20,
    borderBottomRightRadius: 20,
  },
  name: { maxWidth: '100%', paddingHorizontal: 10, paddingVertical: 3, backgroundColor: '#000000a0' },
  text: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 14 },
  title: { fontSize: 16, color: Colors.WHITE },
});
