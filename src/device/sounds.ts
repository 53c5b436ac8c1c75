import { type AudioPlayer, createAudioPlayer } from 'expo-audio';
import { type Sound, soundFiles } from './soundFiles';

/** Kept, so that a sound starts at once the next time. */
const players = new Map<Sound, AudioPlayer>();

export async function playSound(sound: Sound): Promise<void> {
  const held = players.get(sound);
  await held?.seekTo(0).catch(() => {});
  const player = held ?? createAudioPlayer(soundFiles[sound]);
  players.set(sound, player);
  player.play();
}
