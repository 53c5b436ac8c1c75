import Video from 'lucide-react-native/icons/video';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { VideoPlayer } from '#/components/media/VideoPlayer';
import { Colors } from '#/components/theme';
import { usePickers } from '#/device/media';
import type { PickedMedia } from '../requests/upload';
import { type ChangeMedia, LARGEST, MediaStrip } from './MediaStrip';

interface Props {
  /** All media of the form: photos and videos. */
  selectedVideos: PickedMedia[];
  onChangeselectedVideos: ChangeMedia;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** Adds videos to a form's media. */
export function SelectVideos({ selectedVideos, onChangeselectedVideos, ...strip }: Props) {
  const { pickVideo } = usePickers();
  const pick = async () => {
    const picked = await pickVideo({ isSmaller: true, largest: LARGEST });
    return picked.kind === 'ok' ? { ...picked, data: [picked.data] } : picked;
  };
  return (
    <MediaStrip
      {...strip}
      icon={Video}
      addLabel="Add a video"
      kind="video"
      media={selectedVideos}
      onChange={onChangeselectedVideos}
      pick={pick}
      failure="There's an error while processing the video"
    >
      {({ uri }, name) => (
        <View role="img" aria-label={name} style={styles.video}>
          <VideoPlayer uri={uri} isInView isPreview />
        </View>
      )}
    </MediaStrip>
  );
}

const styles = StyleSheet.create({
  video: { ...StyleSheet.absoluteFill, backgroundColor: Colors.BLACK },
});
