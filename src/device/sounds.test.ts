import { expect, test, vi } from 'vitest';

/** As expo-audio does it: Android plays nothing on a silenced phone, iPhones end a recording whose mode is taken away. */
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
  createAudioPlayer: (source: string) => ({
    play: () => void (phone.playsInSilentMode && phone.playing.add(source)),
    pause: () => phone.playing.delete(source),
    remove: () => phone.playing.delete(source),
    seekTo: async () => {},
    addListener(_event: string, listener: typeof phone.tell) {
      phone.tell = listener;
      return { remove: () => {} };
    },
  }),
}));
// Not the browsers' twin.
vi.mock('./sounds', () => import('./sounds.ts'));
vi.mock('./soundFiles', () => ({ soundFiles: { chatnotif: 'chatnotif' } }));
const { keepQuiet, playSound } = await import('./sounds.ts');
const { openPlayer } = await import('./player.ts');
const settle = () => new Promise(resolve => setTimeout(resolve, 20));

test('on a silenced phone a voice note plays after a message has come', async () => {
  await playSound('chatnotif');
  const player = openPlayer('note', () => {});
  player.play();
  await settle();
  expect([...phone.playing]).toEqual(['note']);
});

test('a message that comes meanwhile does not end it', async () => {
  await playSound('chatnotif');
  await settle();
  expect([...phone.playing]).toEqual(['note']);
});

test('nor does it end a recording', async () => {
  phone.isRecording = true;
  const end = keepQuiet();
  await playSound('chatnotif');
  expect(phone.isRecording).toBe(true);
  end();
});

test('once that is over, messages are heard again', async () => {
  phone.tell({ didJustFinish: true });
  await playSound('chatnotif');
  expect(phone.playsInSilentMode).toBe(false);
});
