import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoPlayerProps {
  uri: string;
  /** False while it is out of sight: a video that plays then stops. */
  isInView: boolean;
}

/** A video as large as its parent, with the system's own controls. The user starts it. */
export function VideoPlayer({ uri, isInView }: VideoPlayerProps) {
  const player = useVideoPlayer(uri);
  useEffect(() => {
    if (!isInView) player.pause();
  }, [player, isInView]);
  return <VideoView player={player} nativeControls contentFit="contain" style={StyleSheet.absoluteFill} />;
}
