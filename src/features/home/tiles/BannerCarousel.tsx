import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { useFrame } from '#/components/layout/useFrame';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { cdnUrl } from '#/core/cdnUrl';
import type { NavigationBanner } from '../records';

const TURN_AFTER = 2500;

interface Props {
  banners: NavigationBanner[];
  onPress: (banner: NavigationBanner, index: number) => void;
}

/** Turns its pages by itself, round and round; a finger on it holds it. */
export function BannerCarousel({ banners, onPress }: Props) {
  const { width } = useFrame();
  const scroller = useRef<ScrollView>(null);
  const [page, setPage] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const count = banners.length;
  // The first banner stands behind the last one too: from there it goes on without running back.
  const pages = count > 1 ? [...banners, ...banners.slice(0, 1)] : banners;

  const turn = useEffectEvent(() => {
    const isAtEnd = page === count;
    if (isAtEnd) scroller.current?.scrollTo({ x: 0, animated: false });
    scroller.current?.scrollTo({ x: (isAtEnd ? 1 : page + 1) * width, animated: true });
  });
  // An interval, not one timer for each page: while another scene covers the banners, scrolling has no effect.
  useEffect(() => {
    if (count < 2 || isHeld) return;
    const timer = setInterval(turn, TURN_AFTER);
    return () => clearInterval(timer);
  }, [count, isHeld]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      contentContainerStyle={styles.pages}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={50}
      onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
      // On phones the touch ends for the application when it becomes a drag.
      onScrollBeginDrag={() => setHeld(true)}
      onScrollEndDrag={() => setHeld(false)}
    >
      {pages.map((banner, index) => {
        const isAgain = index === count;
        const position = `${(index % count) + 1}/${count}`;
        return (
          <View key={isAgain ? 'again' : position} aria-hidden={isAgain} style={[styles.page, { width }]}>
            <Banner
              banner={banner}
              position={position}
              tabIndex={isAgain ? -1 : 0}
              onPress={() => onPress(banner, index % count)}
            />
          </View>
        );
      })}
    </ScrollView>
  );
}

export const isVideo = ({ file_type }: NavigationBanner) => file_type !== 'IMAGE';

interface BannerProps {
  banner: NavigationBanner;
  position: string;
  tabIndex: 0 | -1;
  onPress: () => void;
}

function Banner({ banner, position, tabIndex, onPress }: BannerProps) {
  const { name, file_path, file_url, type_value } = banner;
  const Play = icons.videoPlay;
  const poster = file_path && cdnUrl(file_path, { kind: 'video', extension: '.jpg' });
  return (
    <Touchable
      aria-label={name || `Banner ${position}`}
      disabled={!isVideo(banner) && !type_value}
      tabIndex={tabIndex}
      onPress={onPress}
      style={styles.card}
    >
      <Picture
        source={isVideo(banner) ? poster : file_url}
        transformation="w_auto,q_auto"
        style={StyleSheet.absoluteFill}
      />
      {isVideo(banner) && (
        <View style={styles.play}>
          <Play size={50} color={Colors.WHITE} />
        </View>
      )}
      <View style={styles.counter}>
        <Text style={styles.position}>{position}</Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pages: { height: '100%' },
  page: { height: '100%', alignItems: 'center' },
  card: {
    width: '90%',
    height: '100%',
    borderRadius: 20,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Browsers draw what is placed above what isn't.
  play: { position: 'relative' },
  counter: {
    position: 'absolute',
    left: 12,
    bottom: 12,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
  position: { ...CommonStyles.heeboMedium, fontSize: 12 },
});
