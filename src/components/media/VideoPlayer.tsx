import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SceneShownContext } from '#/core/back';
import { Colors } from '../theme';
import { TryAgain } from '../waiting/TryAgain';
import { VideoFrame } from './VideoFrame';

export interface VideoPlayerProps {
  uri: string;
  /** False while it is out of sight: a video that plays then stops. */
  isInView: boolean;
  /** Plays as soon as it is in view; by default the user starts it. */
  startsAtOnce?: boolean;
  /** Small and silent, over and over, without controls. */
  isPreview?: boolean;
}

/** A video as large as its parent, with the system's own controls. */
export function VideoPlayer(video: VideoPlayerProps) {
  const isShown = use(SceneShownContext);
  const [attempt, setAttempt] = useState(1);
  const [failed, setFailed] = useState<string>();
  const id = `${attempt} ${video.uri}`;
  if (failed === id && !video.isPreview)
    return (
      <View style={styles.place}>
        <TryAgain
          text="This video couldn't be loaded."
          onPress={() => setAttempt(attempt + 1)}
          style={styles.notice}
        />
      </View>
    );
  return (
    <VideoFrame key={id} {...video} isInView={video.isInView && isShown} onError={() => setFailed(id)} />
  );
}

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', padding: 16 },
  notice: { borderRadius: 10, backgroundColor: Colors.WHITE },
});
