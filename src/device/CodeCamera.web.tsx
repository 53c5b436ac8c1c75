import { useEffect, useEffectEvent, useRef } from 'react';
import type { CodeCameraProps } from './CodeCamera';

/** Resolves with a function that stops reading. The decoder's code loads when a camera is first used. */
async function readCodes(player: HTMLVideoElement, onCode: (code: string) => void): Promise<() => void> {
  const { frameLoop, QRCanvas, rearCamera } = await import('qr/dom.js');
  const camera = await rearCamera(player);
  player.play().catch(() => {});
  const canvas = new QRCanvas({}, { async: true });
  const stopLoop = frameLoop(async () => {
    const code = await camera.readFrame(canvas, true);
    if (typeof code === 'string') onCode(code);
  }, player);
  return () => {
    stopLoop();
    camera.stop();
  };
}

export function CodeCamera({ onCode, onUnavailable, onAvailable }: CodeCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const hear = useEffectEvent((code: string) => onCode(code));
  const tell = useEffectEvent((isAvailable: boolean) => (isAvailable ? onAvailable() : onUnavailable()));

  useEffect(() => {
    const reading = readCodes(video.current as HTMLVideoElement, code => hear(code));
    reading.then(
      () => tell(true),
      () => tell(false),
    );
    return () => {
      reading.then(stop => stop()).catch(() => {});
    };
  }, []);

  return (
    <video
      ref={video}
      muted
      playsInline
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' }}
    />
  );
}
