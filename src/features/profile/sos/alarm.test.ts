import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { notices } from '#/core/notices/notify';
import { api, NoResponse, type PlatformResponse } from '#/core/platform/api';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { signOut, startSession } from '#/core/user/session';
import { beginAlarm, raiseAlarm, remindOfOpenSos } from './alarm';
import { followPlace } from './place';

vi.mock('#/core/navigation/router', () => ({ router: { reset: vi.fn(), current: () => 'login' } }));
const kept = vi.hoisted(() => new Map<string, string>());
vi.mock('#/core/storage/deviceStorage', () => ({
  device: {
    read: async (key: string) => kept.get(key) ?? null,
    write: async (key: string, text: string) => kept.set(key, text),
    remove: async (key: string) => kept.delete(key),
  },
}));
const otherWindow = vi.hoisted(() => ({ tell: (_: object) => {}, isSending: false }));
vi.mock('#/device/windows', () => ({
  runExclusively: async (_: string, work: () => Promise<void>) => {
    if (!otherWindow.isSending) await work();
  },
  joinWindows(name: string, hear: (news: object) => void) {
    if (name === 'sos') otherWindow.tell = hear;
    return () => {};
  },
}));
const watch = vi.hoisted(() => ({ tell: (_: object) => {}, isOn: false }));
vi.mock('#/device/location', () => ({
  watchLocation(tell: (located: object) => void) {
    Object.assign(watch, { tell, isOn: true });
    return () => {
      watch.isOn = false;
    };
  },
}));
const front = vi.hoisted(() => ({ isShown: true, tell: () => {} }));
vi.mock('#/device/useInFront', () => ({
  isInFront: () => front.isShown,
  onAppStateChange(listener: () => void) {
    front.tell = listener;
    return () => {
      front.tell = () => {};
    };
  },
}));

const selma = { id: 101, name: 'Selma' } as Account;
const dialog = () => notices.get().dialogs[0];
const title = () => dialog()?.title;
const strip = () => notices.get().strip;
const putInFront = (isShown: boolean) => {
  front.isShown = isShown;
  front.tell();
};
const marks = () => JSON.parse(kept.get('openSos') ?? '[]');
const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

/** The requests that were sent. Each test answers them itself. */
let sent: { body: object; answer: (reply: PlatformResponse | Error) => void }[];

/** Each test starts a day later, so that connection losses of earlier tests don't matter. */
let day = 0;

beforeEach(async () => {
  day += 1;
  vi.useFakeTimers();
  await pass(day * 86_400_000);
  sent = [];
  vi.spyOn(api, 'post').mockImplementation((path, _, body = {}) =>
    path.text.endsWith('logout')
      ? Promise.resolve({ status: 200 })
      : new Promise((resolve, reject) =>
          sent.push({
            body,
            answer: reply => (reply instanceof Error ? reject(reply) : resolve(reply)),
          }),
        ),
  );
  kept.clear();
  notices.set({ dialogs: [], strip: null });
  await startSession({ account: selma, token: 'one' });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const hold = async () => {
  raiseAlarm(configureStore().dispatch);
  await pass(1000);
};
const answer = async (reply: PlatformResponse | Error, index = sent.length - 1) => {
  sent[index]?.answer(reply);
  await pass(0);
};
const yes = { status: 200, body: { success: true, message: 'Help is on its way.', obj: {} } };

test.each([
  ['a refusal', { status: 422, body: { success: false, message: 'Not today.' } }, 'Error'],
  ['a lost response', new NoResponse(), 'Your SOS is not confirmed'],
  ['an empty response', { status: 200, body: null }, 'Your SOS is not confirmed'],
  ['a server error', { status: 500 }, 'Your SOS is not confirmed'],
  ['a refusal without a reason', { status: 429 }, 'Your SOS is not confirmed'],
])('after %s the user is told, and can send the SOS again with one tap', async (_, reply, told) => {
  await hold();
  await answer(reply);
  expect(title()).toBe(told);
  dialog()?.close('again');
  await pass(0);
  await answer(yes);
  expect(sent).toHaveLength(2);
  expect(title()).toBe('Success');
});

test('without a response the user is warned after 20 seconds, and a late success replaces the warning', async () => {
  await hold();
  await pass(19_900);
  expect(title()).toBeUndefined();
  await pass(100);
  expect(title()).toBe('Your SOS is not confirmed');
  await answer(yes);
  expect(notices.get().dialogs.map(shown => shown.title)).toEqual(['Success']);
});

test('without a connection the SOS waits, a strip shows that, and it is sent as soon as there is one', async () => {
  app.set({ isConnected: false });
  await hold();
  await answer(new NoResponse());
  dialog()?.close();
  await pass(0);
  expect(title()).toBeUndefined();
  strip()?.onPress?.();
  expect(title()).toBe('Your SOS is not confirmed');
  app.set({ isConnected: true });
  await pass(0);
  expect(sent).toHaveLength(2);
  expect(title()).toBeUndefined();
  expect(strip()?.text).toBe('Sending your SOS');
  await pass(20_000);
  expect(title()).toBe('Your SOS is not confirmed');
  await answer(yes);
  expect(title()).toBe('Success');
  expect(strip()).toBeNull();
});

test('an SOS that failed before the device noticed the lost connection is sent again after the reconnect', async () => {
  await hold();
  await answer(new NoResponse());
  expect(dialog()?.message).toMatch(/^It may not have arrived/);
  app.set({ isConnected: false });
  await pass(0);
  expect(dialog()?.message).toMatch(/^There is no connection/);
  app.set({ isConnected: true });
  await pass(0);
  await answer(yes);
  expect(title()).toBe('Success');
  expect(sent).toHaveLength(2);
});

test("hours after an SOS has failed, it isn't sent automatically", async () => {
  await hold();
  await answer(new NoResponse());
  await pass(3_600_000);
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  await pass(0);
  expect(sent).toHaveLength(1);
  dialog()?.close();
  await pass(0);
});

test('an SOS that was lost in a short disconnection is retried, and its user is warned after 20 seconds', async () => {
  await hold();
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  await answer(new NoResponse());
  for (const count of [3, 4, 5]) {
    await answer(new NoResponse());
    expect(title()).toBeUndefined();
    await pass(5000);
    expect(sent).toHaveLength(count);
  }
  await answer(new NoResponse());
  // Timers stop in the background, so it can't wait any longer.
  putInFront(false);
  expect(sent).toHaveLength(6);
  putInFront(true);
  await pass(4900);
  expect(title()).toBeUndefined();
  await pass(100);
  expect(title()).toBe('Your SOS is not confirmed');
  await answer(yes);
  expect(title()).toBe('Success');
});

test('on a phone, an SOS that fails after its user has left the app is sent again: nobody sees the warning', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  await hold();
  putInFront(false);
  await answer(new NoResponse());
  expect(sent).toHaveLength(2);
  putInFront(true);
  await answer(yes);
  expect(title()).toBe('Success');
});

test('on a phone, an SOS that can only be sent from the front is sent once more when the user returns', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  await hold();
  putInFront(false);
  for (let lost = 0; lost < sent.length; lost += 1) await answer(new NoResponse(), lost);
  const { length } = sent;
  putInFront(true);
  expect(sent).toHaveLength(length + 1);
  await answer(new NoResponse());
  await pass(60_000);
  expect(sent).toHaveLength(length + 1);
  expect(title()).toBe('Your SOS is not confirmed');
});

test('an SOS whose request ended in the background is sent once more, even if the phone reports that late', async () => {
  await hold();
  putInFront(false);
  putInFront(true);
  for (const count of [2, 2]) {
    await answer(new NoResponse());
    expect(sent).toHaveLength(count);
  }
  expect(title()).toBe('Your SOS is not confirmed');
});

test('after three poor connections in the background, an SOS is still sent on a good one', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  await hold();
  putInFront(false);
  let lost = 0;
  for (let connection = 1; connection <= 4; connection += 1) {
    for (; lost < sent.length; lost += 1) await answer(new NoResponse(), lost);
    app.set({ isConnected: false });
    app.set({ isConnected: true });
    await pass(0);
  }
  await answer(yes);
  putInFront(true);
  expect(title()).toBe('Success');
});

test('however many poor connections a sleeping phone has had, a waiting SOS is sent on the next one', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  await hold();
  putInFront(false);
  for (let connection = 1; connection <= 12; connection += 1) {
    app.set({ isConnected: false });
    await answer(new NoResponse());
    // Only the clock goes on while the phone sleeps.
    vi.setSystemTime(Date.now() + 120_000);
    app.set({ isConnected: true });
    await pass(0);
  }
  expect(sent).toHaveLength(13);
  await answer(yes);
  putInFront(true);
  expect(title()).toBe('Success');
});

test('an SOS whose request hangs after a reconnect is sent again, and its arrival is reported once', async () => {
  await hold();
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  await pass(4900);
  expect(sent).toHaveLength(1);
  await pass(100);
  expect(sent).toHaveLength(2);
  await answer(yes, 0);
  expect(title()).toBe('Success');
  dialog()?.close();
  await answer(yes, 1);
  expect(title()).toBeUndefined();
});

test.each([
  ['the warning is open', () => {}, 2],
  ['the user has closed the warning', () => dialog()?.close(), 1],
])('an SOS that fails after the warning, just after a reconnect: requests if %s', async (_, act, count) => {
  await hold();
  await pass(18_000);
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  await pass(2000);
  const warning = dialog();
  expect(title()).toBe('Your SOS is not confirmed');
  act();
  await answer(new NoResponse());
  await pass(5000);
  expect(sent).toHaveLength(count);
  // The retry doesn't touch the open warning, which the user may be about to tap.
  if (count === 2) expect(dialog()).toBe(warning);
  await answer(yes);
  dialog()?.close();
  await pass(0);
});

test("putting the phone's clock back doesn't delay the warning about an SOS that is retried", async () => {
  await hold();
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  vi.setSystemTime(Date.now() - 3_600_000);
  await answer(new NoResponse());
  await pass(20_000);
  expect(title()).toBe('Your SOS is not confirmed');
  await answer(yes);
});

test("only DON'T SEND IT ends a waiting SOS, and holding the button again doesn't send it twice", async () => {
  app.set({ isConnected: false });
  await hold();
  await answer(new NoResponse());
  dialog()?.close('close');
  raiseAlarm(configureStore().dispatch);
  app.set({ isConnected: true });
  await pass(1000);
  expect(sent).toHaveLength(2);
  app.set({ isConnected: false });
  await answer(new NoResponse());
  dialog()?.close('end');
  await pass(0);
  app.set({ isConnected: true });
  expect(sent).toHaveLength(2);
  expect([strip(), marks()]).toEqual([null, []]);
});

test("while another window sends the SOS, this one sends it only if it doesn't hear that it has arrived", async () => {
  otherWindow.isSending = true;
  app.set({ isConnected: false });
  await hold();
  await answer(new NoResponse());
  app.set({ isConnected: true });
  await pass(19_900);
  otherWindow.tell({ userId: 102, message: 'Help is on its way.' });
  expect(sent).toHaveLength(1);
  await pass(100);
  expect(sent).toHaveLength(2);
  otherWindow.tell({ userId: 101, message: 'Help is on its way.' });
  await pass(0);
  expect(dialog()).toMatchObject({ title: 'Success', message: 'Help is on its way.' });
  expect([strip(), marks()]).toEqual([null, []]);
  otherWindow.isSending = false;
});

test('the device stores an SOS from the first touch until its outcome is known', async () => {
  const giveUp = beginAlarm();
  await pass(0);
  expect(marks()).toMatchObject([{ userId: 101 }]);
  giveUp();
  await hold();
  await answer(new NoResponse());
  expect(marks()).toHaveLength(1);
  dialog()?.close('again');
  await pass(0);
  await answer(yes);
  expect(marks()).toEqual([]);
});

test('after a restart, only the user of an unconfirmed SOS is told about it and can send it again', async () => {
  const { dispatch } = configureStore();
  kept.set('openSos', JSON.stringify([{ id: 'before', userId: 101 }]));
  dispatch(remindOfOpenSos(102));
  await pass(0);
  expect(title()).toBeUndefined();
  dispatch(remindOfOpenSos(101));
  await pass(0);
  expect(title()).toBe('Your SOS is not confirmed');
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  expect(sent).toHaveLength(0);
  dialog()?.close('again');
  await pass(0);
  await answer(yes);
  expect(sent).toHaveLength(1);
  expect(marks()).toEqual([]);
});

test("after a new sign-in, the late failure of an old request doesn't send the SOS by itself", async () => {
  await hold();
  await signOut();
  app.set({ isConnected: false });
  app.set({ isConnected: true });
  await pass(5000);
  expect(title()).toBe('Your SOS was not sent');
  await startSession({ account: selma, token: 'two' });
  await pass(0);
  expect(title()).toBe('Your SOS is not sent yet');
  await answer(new NoResponse());
  await pass(5000);
  expect(title()).toBe('Your SOS is not sent yet');
  expect(sent).toHaveLength(1);
  dialog()?.close('again');
  await pass(0);
  await answer(yes);
});

test("once an SOS has arrived, the user isn't warned about an older one any more", async () => {
  kept.set('openSos', JSON.stringify([{ id: 'before', userId: 101 }]));
  await hold();
  sent[0]?.answer(yes);
  // The user may come back in this moment, while the device is still forgetting the SOS.
  while (!title()) await null;
  configureStore().dispatch(remindOfOpenSos(101));
  await pass(0);
  expect(title()).toBe('Success');
});

test('after another window has signed the user out, a strip shows the unconfirmed SOS until somebody signs in', async () => {
  await signOut();
  kept.set('openSos', JSON.stringify([{ id: 'before', userId: 101 }]));
  configureStore().dispatch(remindOfOpenSos(undefined));
  await pass(0);
  expect(title()).toBeUndefined();
  expect(strip()?.text).toBe('An SOS is not confirmed: sign in');
  await startSession({ account: { id: 102 } as Account, token: 'two' });
  expect(strip()).toBeNull();
  expect(marks()).toHaveLength(1);
});

test('if an earlier attempt succeeds, the failure of a later one is ignored', async () => {
  await hold();
  await pass(20_000);
  dialog()?.close('again');
  await pass(0);
  await answer(yes, 0);
  await answer(new NoResponse(), 1);
  expect(title()).toBe('Success');
});

test.each([
  ['the SOS itself', () => answer({ status: 401 })],
  [
    'the SOS itself, after its user has closed the warning',
    async () => {
      await pass(20_000);
      dialog()?.close();
      await answer({ status: 401 });
    },
  ],
  ['another request, before the SOS is refused', () => signOut().then(() => answer({ status: 401 }))],
  [
    'another request, just before the SOS is sent',
    async () => {
      await answer(yes);
      dialog()?.close();
      raiseAlarm(configureStore().dispatch);
      await signOut();
      await pass(1000);
    },
  ],
])('if %s finds the session expired, the user can sign in and send the SOS', async (_, expire) => {
  await hold();
  await expire();
  expect(app.get().token).toBeNull();
  expect(title()).toBe('Your SOS was not sent');
  dialog()?.close('signIn');
  await pass(0);
  const before = sent.length;
  await startSession({ account: selma, token: 'two' });
  await pass(0);
  dialog()?.close('again');
  await pass(0);
  expect(sent).toHaveLength(before + 1);
  await answer(yes);
  expect(title()).toBe('Success');
});

test('when another user signs in, the notice about the SOS closes and the location is no longer followed', async () => {
  await hold();
  await answer({ status: 401 });
  dialog()?.close('signIn');
  await pass(0);
  expect(watch.isOn).toBe(true);
  await startSession({ account: { id: 102 } as Account, token: 'two' });
  await pass(0);
  expect(title()).toBeUndefined();
  expect(watch.isOn).toBe(false);
});

test('after another user has signed in, the end of a closed SOS is not shown', async () => {
  await hold();
  await pass(20_000);
  dialog()?.close();
  await pass(0);
  await startSession({ account: { id: 102 } as Account, token: 'two' });
  await answer({ status: 401 });
  expect([title(), strip()]).toEqual([undefined, null]);
});

test('after another user has signed in and out, the late refusal of an SOS is shown to nobody', async () => {
  await hold();
  await startSession({ account: { id: 102 } as Account, token: 'two' });
  await signOut();
  await answer({ status: 422, body: { success: false, message: 'Not today.' } });
  expect(title()).toBeUndefined();
  expect(marks()).toMatchObject([{ userId: 101 }]);
});

test('leaving the app as soon as the button is red sends the SOS once', async () => {
  raiseAlarm(configureStore().dispatch);
  putInFront(false);
  expect(sent).toHaveLength(1);
  await pass(1000);
  putInFront(true);
  expect(sent).toHaveLength(1);
  await answer(yes);
});

test("in the background, an SOS isn't sent again if its response is the first sign of a connection", async () => {
  app.set({ isConnected: false });
  await hold();
  putInFront(false);
  await answer(yes);
  expect(sent).toHaveLength(1);
  putInFront(true);
  expect(title()).toBe('Success');
});

test('an SOS that arrives while the session ends is reported as arrived', async () => {
  await hold();
  await signOut();
  await answer(yes);
  expect(title()).toBe('Success');
});

test('the SOS contains the latest location since the scene was opened, and the user is told if there is none', async () => {
  const leave = followPlace();
  watch.tell({ kind: 'ok', position: { lat: -22.5, lng: 17, accuracy: 12.3456 } });
  await hold();
  expect(sent[0]?.body).toEqual({
    source: 'orvan',
    app_id: 1716,
    latitude: -22.5,
    longitude: 17,
    accuracy: '12.35',
    id: 1,
  });
  leave();
  expect(watch.isOn).toBe(true);
  await answer(yes);
  expect(watch.isOn).toBe(false);
  expect(dialog()?.message).toBe('Help is on its way.');

  await hold();
  expect(sent[1]?.body).toMatchObject({ latitude: null, longitude: null, accuracy: 0 });
  await answer(yes);
  expect(dialog()?.message).toMatch(/^Help is on its way\.\s+Your location may not be known/);
});
