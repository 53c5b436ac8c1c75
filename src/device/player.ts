import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

/** Plays one sound from its address, until it is removed. */
export interface Player {
  play: () => void;
  pause: () => void;
  /** How much has been played, from 0 to 1; 0 where nobody knows how long it is. */
  part: () => number;
  remove: () => void;
}

export type PlayerNews = 'ready' | 'ended' | 'failed';

/** Heard on a silenced phone too: the user has asked for it. */
const manners = { playsInSilentMode: true, interruptionMode: 'duckOthers' } as const;

export function openPlayer(uri: string, tell: (news: PlayerNews) => void): Player {
  const player = createAudioPlayer(uri);
  const listening = player.addListener('playbackStatusUpdate', ({ error, didJustFinish, isLoaded }) => {
    if (error) tell('failed');
    else if (didJustFinish) tell('ended');
    else if (isLoaded) tell('ready');
  });
  return {
    play() {
      setAudioModeAsync(manners).catch(() => {});
      player.play();
    },
    pause: () => player.pause(),
    part: () => (player.duration > 0 ? player.currentTime / player.duration : 0),
    remove() {
      listening.remove();
      player.remove();
    },
  };
}
