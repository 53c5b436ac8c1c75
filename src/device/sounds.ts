import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { type Sound, soundFiles } from './soundFiles';

/** Kept, so that a sound starts at once the next time. */
const players = new Map<Sound, AudioPlayer>();

/** A silenced phone stays silent, and what else it plays goes on. */
const manners = { playsInSilentMode: false, interruptionMode: 'mixWithOthers' } as const;

/** Who records or listens. A sound of ours would end that on phones, as it has another mode. */
const users = new Set<{ stop?: () => void }>();

/**
 * No sound is played until the returned function is called. Who listens says how that is stopped: once somebody
 * records, its end would end the recording on iPhones.
 */
export function keepQuiet(stop?: () => void): () => void {
  const user = { stop };
  users.add(user);
  if (!stop) for (const listener of [...users]) listener.stop?.();
  return () => void users.delete(user);
}

/** Who listens can be stopped; who records can't. */
export const isRecorded = (): boolean => [...users].some(({ stop }) => !stop);

export async function playSound(sound: Sound): Promise<void> {
  if (users.size) return;
  await setAudioModeAsync(manners).catch(() => {});
  const held = players.get(sound);
  await held?.seekTo(0).catch(() => {});
  // Else its end would stop a recording or a video on iPhones.
  const player = held ?? createAudioPlayer(soundFiles[sound], { keepAudioSessionActive: true });
  players.set(sound, player);
  player.play();
}
