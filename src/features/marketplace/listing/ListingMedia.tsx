import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { useFrame } from '#/components/layout/useFrame';
import { Carousel } from '#/components/media/Carousel';
import { MediaViewer } from '#/components/media/MediaViewer';
import { Picture } from '#/components/media/Picture';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { cdnUrl } from '#/core/platform/cdnUrl';
import type { FeedMedia } from '#/features/feed';
import { posterOf } from '../listing';

const TURN_AFTER = 3000;

const sourceOf = ({ type, url, name }: FeedMedia) =>
  type === 'VIDEO' ? cdnUrl(name, { kind: 'video' }) : url || name;

const PlayMark = icons.videoPlay;

/** A carousel of a listing's photos and videos that turns by itself. A tap opens one in full screen. */
export function ListingMedia({ media }: { media: FeedMedia[] }) {
  const { height } = useFrame();
  const [position, setPosition] = useState<number | null>(null);
  return (
    <View style={[styles.band, { height: height * 0.3 }]}>
      {media.length === 0 && <Picture subject="listing" style={StyleSheet.absoluteFill} />}
      <Carousel
        pages={media}
        turnAfter={TURN_AFTER}
        renderPage={(item, index, isRepeated) => (
          <Touchable
            aria-label={`${item.type === 'VIDEO' ? 'Video' : 'Photo'} ${index + 1} of ${media.length}`}
            tabIndex={isRepeated ? -1 : 0}
            onPress={() => setPosition(index)}
            style={styles.page}
          >
            <Picture
              source={item.type === 'VIDEO' ? posterOf(item) : sourceOf(item)}
              fit="contain"
              subject={item.type === 'VIDEO' ? undefined : 'listing'}
              style={StyleSheet.absoluteFill}
            />
            {item.type === 'VIDEO' && (
              <View style={styles.play}>
                <PlayMark size={50} color={Colors.WHITE} />
              </View>
            )}
          </Touchable>
        )}
      />
      <MediaViewer
        visible={position !== null}
        media={media.map(item => ({ type: item.type, source: sourceOf(item) }))}
        start={position ?? 0}
        isPlaying
        onClose={() => setPosition(null)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  band: { backgroundColor: Colors.GREY_1 },
  page: { width: '100%', height: '100%', alignItems: 'center', justifyContent: 'center' },
  // Browsers draw the picture over all elements that have no `position`.
  play: { position: 'relative' },
});
