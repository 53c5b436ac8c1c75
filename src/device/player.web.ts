import type { Player, PlayerNews } from './player';

export function openPlayer(uri: string, tell: (news: PlayerNews) => void): Player {
  const audio = new Audio(uri);
  audio.onplaying = () => tell('ready');
  audio.onended = () => tell('ended');
  audio.onerror = () => tell('failed');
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
