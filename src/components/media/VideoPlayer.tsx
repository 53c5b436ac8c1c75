import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SceneShownContext } from '#/core/navigation/back';
import { Colors } from '../theme';
import { TryAgain } from '../waiting/TryAgain';
import { VideoFrame } from './VideoFrame';

export interface VideoPlayerProps {
  uri: string;
  /** False pauses the video, because it is out of view. */
  isInView: boolean;
  /** Plays as soon as the video is in view. By default the user has to start it. */
  startsAtOnce?: boolean;
  /** Plays silently in a loop, without controls. */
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
