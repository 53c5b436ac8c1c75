import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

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
export function VideoPlayer({ uri, isInView, startsAtOnce = false, isPreview = false }: VideoPlayerProps) {
  const player = useVideoPlayer(uri, player => {
    player.loop = isPreview;
    player.muted = isPreview;
  });
  const startsItself = startsAtOnce || isPreview;
  useEffect(() => {
    if (!isInView) player.pause();
    else if (startsItself) player.play();
  }, [player, isInView, startsItself]);
  return (
    <VideoView
      player={player}
      nativeControls={!isPreview}
      contentFit="contain"
      style={StyleSheet.absoluteFill}
    />
  );
}
