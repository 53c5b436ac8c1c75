import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { isMicrophoneInUse, muteAppSounds } from './sounds';

/** Plays one sound from its address, until it is removed. */
export interface Player {
  play: () => void;
  pause: () => void;
  /** How much has been played, from 0 to 1; 0 while the length of the sound is unknown. */
  getProgress: () => number;
  remove: () => void;
}

export type PlayerEvent = 'ready' | 'ended' | 'failed';

/** Plays on a silenced phone too, because the user has started the sound. */
const audioMode = { playsInSilentMode: true, interruptionMode: 'duckOthers' } as const;

export function openPlayer(uri: string, onEvent: (event: PlayerEvent) => void): Player {
  const player = createAudioPlayer(uri);
  /** Turns the application's short sounds on again. Set from `play` until the sound ends or is paused. */
  let unmuteAppSounds: (() => void) | undefined;
  const isWanted = () => unmuteAppSounds !== undefined;
  const stopMuting = () => {
    unmuteAppSounds?.();
    unmuteAppSounds = undefined;
  };
  const listening = player.addListener('playbackStatusUpdate', ({ error, didJustFinish, isLoaded }) => {
    if (error || didJustFinish) stopMuting();
    if (error) onEvent('failed');
    else if (didJustFinish) onEvent('ended');
    else if (isLoaded) onEvent('ready');
  });
  return {
    async play() {
      unmuteAppSounds ??= muteAppSounds(() => onEvent('ended'));
      // Without this mode a silenced Android phone plays nothing.
      await setAudioModeAsync(audioMode).catch(() => {});
      if (isWanted()) player.play();
    },
    pause() {
      stopMuting();
      player.pause();
    },
    getProgress: () => (player.duration > 0 ? player.currentTime / player.duration : 0),
    remove() {
      stopMuting();
      listening.remove();
      // The pause turns the sound of other applications up again. On iPhones it would also end a recording.
      if (Platform.OS === 'android' || !isMicrophoneInUse()) player.pause();
      player.remove();
      // After `remove` alone the native player would play on.
      player.release();
    },
  };
}
