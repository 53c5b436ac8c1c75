import { useEffect, useImperativeHandle, useRef } from 'react';
import { useLatest } from '#/core/useLatest';
import { OWN, pictures, startCall } from './browserCall';
import type { RemoteVideo, VideoRoomControls, VideoRoomProps } from './videoRoomProps';

export const howToAllow = 'Please allow both for this site in the settings of your browser, then call again.';

export function VideoRoom({ ref, ...events }: VideoRoomProps) {
  const latest = useLatest(events);
  const call = useRef<VideoRoomControls>(null);
  useImperativeHandle(ref, () => {
    call.current = startCall(() => latest.current);
    return call.current;
  }, [latest]);
  useEffect(() => () => call.current?.leave(), []);
  return null;
}

/** The video without its sound, which `browserCall` plays separately. */
function Player({ of }: { of: string }) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (video.current) video.current.srcObject = pictures.get(of) ?? null;
  }, [of]);
  return (
    <video
      ref={video}
      aria-label={of === OWN ? 'You' : 'The other person'}
      autoPlay
      muted
      playsInline
      style={{ width: '100%', height: '100%', objectFit: 'cover' }}
    />
  );
}

export const OwnVideo = () => <Player of={OWN} />;

export const OthersVideo = ({ videoTrackSid }: RemoteVideo) => <Player of={videoTrackSid} />;
