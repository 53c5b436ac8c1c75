import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { MediaList } from './MediaList';
import type { TabProps } from './tab';

/** Videos of what visitors can experience at the business. */
export const ExperiencesTab = ({ detail }: TabProps) => (
  <MediaList
    detail={detail}
    rowsOf={({ experiences }) => experiences}
    type="VIDEO"
    labelOf={({ clean_name }) => `Play ${clean_name || 'Video'}`}
    empty="No experience found"
    renderRow={({ file_name, clean_name }) => (
      <View style={styles.video}>
        <Picture source={cdnUrl(file_name, { kind: 'video', extension: '.jpg' })} style={styles.still} />
        <View style={styles.play}>
          <icons.videoPlay size={60} color={Colors.WHITE} strokeWidth={1.5} />
        </View>
        <Text numberOfLines={2} style={styles.title}>
          {clean_name || 'Video'}
        </Text>
      </View>
    )}
  />
);

const STILL = 200;

const styles = StyleSheet.create({
  video: { width: '85%', alignSelf: 'center', marginVertical: 10, gap: 6 },
  still: { height: STILL, borderRadius: 10 },
  play: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: STILL,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { ...CommonStyles.heeboMedium, fontSize: 17, lineHeight: 24 },
});
