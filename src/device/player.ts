import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { isRecorded, keepQuiet } from './sounds';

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
  /** Set while it is to play. */
  let end: (() => void) | undefined;
  const isWanted = () => end !== undefined;
  const rest = () => {
    end?.();
    end = undefined;
  };
  const listening = player.addListener('playbackStatusUpdate', ({ error, didJustFinish, isLoaded }) => {
    if (error || didJustFinish) rest();
    if (error) tell('failed');
    else if (didJustFinish) tell('ended');
    else if (isLoaded) tell('ready');
  });
  return {
    async play() {
      end ??= keepQuiet(() => tell('ended'));
      // A silenced Android phone plays nothing before.
      await setAudioModeAsync(manners).catch(() => {});
      if (isWanted()) player.play();
    },
    pause() {
      rest();
      player.pause();
    },
    part: () => (player.duration > 0 ? player.currentTime / player.duration : 0),
    remove() {
      rest();
      listening.remove();
      // A pause gives other applications their sound back. On iPhones it would also end a recording.
      if (Platform.OS === 'android' || !isRecorded()) player.pause();
      player.remove();
      // The library has only forgotten it by that: it would play on.
      player.release();
    },
  };
}
