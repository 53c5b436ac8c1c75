import { expect, test, vi } from 'vitest';

/**
 * Behaves like expo-audio: Android plays nothing on a silenced phone. iPhones end a recording when the audio mode
 * changes, or when a player without `keepAudioSessionActive` ends or pauses. Only `release` stops a removed player.
 */
const phone = vi.hoisted(() => ({
  playsInSilentMode: true,
  allowsRecording: false,
  isRecording: false,
  playing: new Set<string>(),
  tell: (_status: object) => {},
}));
vi.mock('expo-audio', () => ({
  setAudioModeAsync: async (mode: { playsInSilentMode: boolean; allowsRecording?: boolean }) => {
    await new Promise(resolve => setTimeout(resolve));
    phone.playsInSilentMode = mode.playsInSilentMode;
    if (!mode.allowsRecording) phone.isRecording = false;
    if (!mode.playsInSilentMode) phone.playing.clear();
  },
  createAudioPlayer(source: string, options?: { keepAudioSessionActive: boolean }) {
    const endSound = () => {
      if (!options?.keepAudioSessionActive) setTimeout(() => (phone.isRecording = false), 10);
    };
    return {
      play() {
        if (phone.playsInSilentMode) phone.playing.add(source);
        endSound();
      },
      pause() {
        phone.playing.delete(source);
        endSound();
      },
      remove: () => {},
      release: () => phone.playing.delete(source),
      seekTo: async () => {},
      addListener(_event: string, listener: typeof phone.tell) {
        phone.tell = listener;
        return { remove: () => {} };
      },
    };
  },
}));
// The module for phones, not `sounds.web.ts`.
vi.mock('./sounds', () => import('./sounds.ts'));
vi.mock('./soundFiles', () => ({ soundFiles: { chatnotif: 'chatnotif' } }));
const { muteAppSounds, playSound } = await import('./sounds.ts');
const { openPlayer } = await import('./player.ts');
const settle = () => new Promise(resolve => setTimeout(resolve, 20));

test('a voice note plays on a silenced phone, even after the sound of a new message', async () => {
  await playSound('chatnotif');
  const player = openPlayer('note', news => news === 'ended' && player.remove());
  player.play();
  await settle();
  expect([...phone.playing]).toEqual(['note']);
});

test('a new message does not stop the voice note that is playing', async () => {
  await playSound('chatnotif');
  await settle();
  expect([...phone.playing]).toEqual(['note']);
});

test('a recording stops the voice note that is playing, and no sound of the application ends the recording', async () => {
  const paused = openPlayer('paused', () => {});
  const end = muteAppSounds();
  phone.isRecording = true;
  expect([...phone.playing]).toEqual([]);
  // The row with the paused voice note may unmount during the recording.
  paused.remove();
  await settle();
  expect(phone.isRecording).toBe(true);
  end();
  await playSound('chatnotif');
  phone.isRecording = true;
  const endLater = muteAppSounds();
  await playSound('chatnotif');
  await settle();
  expect(phone.isRecording).toBe(true);
  endLater();
});

test('new messages make a sound again when the voice note has ended', async () => {
  openPlayer('note', () => {}).play();
  await settle();
  phone.tell({ didJustFinish: true });
  await playSound('chatnotif');
  expect(phone.playsInSilentMode).toBe(false);
});
