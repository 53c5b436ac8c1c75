import Video from 'lucide-react-native/icons/video';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { VideoPlayer } from '#/components/media/VideoPlayer';
import { Colors } from '#/components/theme';
import { pickVideo } from '#/device/media';
import type { PickedMedia } from '../requests/upload';
import { LARGEST, MediaStrip } from './MediaStrip';

interface Props {
  /** All that the form has: photos and videos. */
  selectedVideos: PickedMedia[];
  onChangeselectedVideos: (media: PickedMedia[]) => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

async function pick() {
  const picked = await pickVideo({ isSmaller: true, largest: LARGEST });
  return picked.kind === 'ok' ? { ...picked, data: [picked.data] } : picked;
}

/** Adds a video to a form's media, and shows the last one. */
export function SelectVideos({ selectedVideos, onChangeselectedVideos, ...strip }: Props) {
  const last = selectedVideos.findLast(({ resource_type }) => resource_type === 'video');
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
      {last && (
        <View role="img" aria-label="The last video" style={styles.video}>
          <VideoPlayer key={last.uri} uri={last.uri} isInView isPreview />
        </View>
      )}
    </MediaStrip>
  );
}

const styles = StyleSheet.create({
  video: { width: 32, height: 32, borderRadius: 6, overflow: 'hidden', backgroundColor: Colors.BLACK },
});
