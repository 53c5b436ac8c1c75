import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { type Sound, soundFiles } from './soundFiles';

/** Kept, so that a sound starts at once the next time. */
const players = new Map<Sound, AudioPlayer>();

/** A silenced phone stays silent, and what else it plays goes on. */
const manners = { playsInSilentMode: false, interruptionMode: 'mixWithOthers' } as const;

export async function playSound(sound: Sound): Promise<void> {
  await setAudioModeAsync(manners).catch(() => {});
  const held = players.get(sound);
  await held?.seekTo(0).catch(() => {});
  const player = held ?? createAudioPlayer(soundFiles[sound]);
  players.set(sound, player);
  player.play();
}
