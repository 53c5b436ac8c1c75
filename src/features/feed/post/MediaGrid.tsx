import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { cdnUrl } from '#/core/platform/cdnUrl';
import type { FeedMedia } from '../records';

const HEIGHT = 200;
const MOST = 4;

/** The positions of the media in each column. */
const columnsOf = (count: number): number[][] => {
  if (count === 1) return [[0]];
  if (count === 2) return [[0], [1]];
  return count === 3
    ? [[0], [1, 2]]
    : [
        [0, 1],
        [2, 3],
      ];
};

const PlayMark = icons.videoPlay;

/** The address of a still picture: the photo itself, or the first frame of a video. */
export const coverOf = ({ type, url, name }: FeedMedia): string =>
  type === 'IMAGE' ? url : cdnUrl(name, { kind: 'video', extension: '.jpg' });

interface Props {
  media: FeedMedia[];
  /** Gets the position of the pressed photo or video. */
  onOpen: (position: number) => void;
}

/** The photos and videos of a post: at most four, with "+3" on the last one if there are more. */
export function MediaGrid({ media, onOpen }: Props) {
  const more = media.length - MOST;
  return (
    <View style={styles.grid}>
      {columnsOf(media.length).map((column, _, { length }) => (
        <View key={column[0]} style={styles.column}>
          {column.map(position => {
            const item = media[position] as FeedMedia;
            const isVideo = item.type === 'VIDEO';
            const hasMore = position === MOST - 1 && more > 0;
            const mark = length === 1 ? 60 : column.length === 1 ? 50 : 30;
            return (
              <Touchable
                key={position}
                aria-label={`${item.type === 'IMAGE' ? 'Photo' : 'Video'} ${position + 1} of ${media.length}`}
                onPress={() => onOpen(position)}
                style={styles.tile}
              >
                <Picture
                  source={coverOf(item)}
                  subject={isVideo || hasMore ? undefined : 'listing'}
                  style={styles.picture}
                />
                {isVideo && !hasMore && (
                  <View style={styles.over}>
                    <PlayMark size={mark} color={Colors.WHITE} />
                  </View>
                )}
                {hasMore && (
                  <View style={[styles.over, styles.dark]}>
                    <Text style={styles.more}>{`+${more}`}</Text>
                  </View>
                )}
              </Touchable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { height: HEIGHT, flexDirection: 'row', gap: 2 },
  column: { flex: 1, gap: 2 },
  tile: { flex: 1 },
  picture: { flex: 1 },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  dark: { backgroundColor: Colors.BACKDROP },
  more: { ...CommonStyles.heeboBold, fontSize: 34, color: Colors.WHITE },
});
