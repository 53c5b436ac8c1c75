import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoPlayerProps {
  uri: string;
  /** False while it is out of sight: a video that plays then stops. */
  isInView: boolean;
  /** By default the user starts it. */
  startsAtOnce?: boolean;
}

/** A video as large as its parent, with the system's own controls. */
export function VideoPlayer({ uri, isInView, startsAtOnce = false }: VideoPlayerProps) {
  const player = useVideoPlayer(uri, player => {
    if (startsAtOnce) player.play();
  });
  useEffect(() => {
    if (!isInView) player.pause();
  }, [player, isInView]);
  return <VideoView player={player} nativeControls contentFit="contain" style={StyleSheet.absoluteFill} />;
}
