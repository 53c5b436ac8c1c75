import { useEffect, useRef } from 'react';
import type { VideoPlayerProps } from './VideoPlayer';

export function VideoPlayer({ uri, isInView, startsAtOnce = false }: VideoPlayerProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (!isInView) video.current?.pause();
  }, [isInView]);
  return (
    // biome-ignore lint/a11y/useMediaCaption: the platform has no captions for its videos
    <video
      ref={video}
      src={uri}
      controls
      autoPlay={startsAtOnce}
      playsInline
      preload="metadata"
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
}
