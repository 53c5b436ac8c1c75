import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { type Sound, soundFiles } from './soundFiles';

/** The players are kept, so that a sound starts at once the next time. */
const players = new Map<Sound, AudioPlayer>();

/** Stays silent on a silenced phone, and lets other applications play on. */
const audioMode = { playsInSilentMode: false, interruptionMode: 'mixWithOthers' } as const;

/** The running recordings, calls and players. On phones a short sound would end them by changing the audio mode. */
const soundUsers = new Set<{ stop?: () => void }>();

/**
 * Turns the application's short sounds off until the returned function is called. A player passes `stop`, which runs
 * when a recording or call starts: on iPhones the end of the player's sound would also end the recording.
 */
export function muteAppSounds(stop?: () => void): () => void {
  const user = { stop };
  soundUsers.add(user);
  if (!stop) for (const listener of [...soundUsers]) listener.stop?.();
  return () => void soundUsers.delete(user);
}

/** Whether a recording or call is running: only players have `stop`. */
export const isMicrophoneInUse = (): boolean => [...soundUsers].some(({ stop }) => !stop);

export async function playSound(sound: Sound): Promise<void> {
  if (soundUsers.size) return;
  await setAudioModeAsync(audioMode).catch(() => {});
  const existing = players.get(sound);
  await existing?.seekTo(0).catch(() => {});
  // Without `keepAudioSessionActive` the end of the sound would stop a recording or a video on iPhones.
  const player = existing ?? createAudioPlayer(soundFiles[sound], { keepAudioSessionActive: true });
  players.set(sound, player);
  player.play();
}
