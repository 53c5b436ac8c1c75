import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import type { VideoPlayerProps } from './VideoPlayer';

export interface VideoFrameProps extends VideoPlayerProps {
  /** Called when the video can't be loaded or breaks off. */
  onError: () => void;
}

/** The system's video player. */
export function VideoFrame({
  uri,
  isInView,
  startsAtOnce = false,
  isPreview = false,
  onError,
}: VideoFrameProps) {
  const player = useVideoPlayer(uri, player => {
    player.loop = isPreview;
    player.muted = isPreview;
  });
  const startsItself = startsAtOnce || isPreview;
  useEffect(() => {
    if (!isInView) player.pause();
    else if (startsItself) player.play();
  }, [player, isInView, startsItself]);
  const tell = useEffectEvent(onError);
  useEffect(() => {
    // The player may have failed before the listener is added.
    if (player.status === 'error') tell();
    const listener = player.addListener('statusChange', ({ status }) => {
      if (status === 'error') tell();
    });
    return () => listener.remove();
  }, [player]);
  return (
    <VideoView
      player={player}
      nativeControls={!isPreview}
      contentFit="contain"
      style={StyleSheet.absoluteFill}
    />
  );
}
