import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Carousel } from '#/components/media/Carousel';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { cdnUrl } from '#/core/platform/cdnUrl';
import type { NavigationBanner } from '../records';

interface Props {
  banners: NavigationBanner[];
  onPress: (banner: NavigationBanner, index: number) => void;
}

export const BannerCarousel = ({ banners, onPress }: Props) => (
  <Carousel
    pages={banners}
    turnAfter={2500}
    renderPage={(banner, index, isRepeated) => (
      <Banner
        banner={banner}
        position={`${index + 1}/${banners.length}`}
        tabIndex={isRepeated ? -1 : 0}
        onPress={() => onPress(banner, index)}
      />
    )}
  />
);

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
  card: {
    width: '90%',
    height: '100%',
    borderRadius: 20,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Browsers draw the picture over all elements that have no `position`.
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
