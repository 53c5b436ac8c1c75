import type { Player, PlayerEvent } from './player';

export function openPlayer(uri: string, onEvent: (event: PlayerEvent) => void): Player {
  const audio = new Audio(uri);
  audio.onplaying = () => onEvent('ready');
  audio.onended = () => onEvent('ended');
  audio.onerror = () => onEvent('failed');
  return {
    // `play` also rejects when it is interrupted by a pause. Real failures come through `onerror`.
    play: () => audio.play().catch(() => {}),
    pause: () => audio.pause(),
    getProgress: () => (Number.isFinite(audio.duration) ? audio.currentTime / audio.duration : 0),
    remove() {
      audio.onplaying = audio.onended = audio.onerror = null;
      audio.pause();
      audio.removeAttribute('src');
    },
  };
}
