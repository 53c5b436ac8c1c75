import { useEffect, useRef } from 'react';
import type { VideoFrameProps } from './VideoFrame';

export function VideoFrame({
  uri,
  isInView,
  startsAtOnce = false,
  isPreview = false,
  onError,
}: VideoFrameProps) {
  const video = useRef<HTMLVideoElement>(null);
  const startsItself = startsAtOnce || isPreview;
  useEffect(() => {
    if (!isInView) video.current?.pause();
    // Browsers may refuse to play before the user has touched the page. Then the user has to start the video.
    else if (startsItself) video.current?.play().catch(() => {});
  }, [isInView, startsItself]);
  return (
    <video
      ref={video}
      // Without a start time iPhones show an empty frame until the video plays.
      src={`${uri}#t=0.001`}
      onError={onError}
      controls={!isPreview}
      muted={isPreview}
      loop={isPreview}
      playsInline
      preload="metadata"
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
}
