import { beforeEach, expect, test, vi } from 'vitest';

type OnChange = (event: { current: { id?: string } }) => void;

let change: OnChange = () => {};
const subscription = {
  optIn: vi.fn(),
  optOut: vi.fn(),
  getIdAsync: vi.fn(async (): Promise<string | null> => null),
  addEventListener: (_event: 'change', listener: OnChange) => {
    change = listener;
  },
};
const clearAll = vi.fn();
const requestPermission = vi.fn(async () => true);
vi.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: vi.fn(),
    Notifications: { requestPermission, clearAll },
    User: { pushSubscription: subscription },
  },
}));

vi.stubEnv('EXPO_PUBLIC_ONE_SIGNAL_ID', 'push-application');
const { push } = await import('./push.ts');

const onId = vi.fn();
beforeEach(() => vi.clearAllMocks());

test('delivery starts when the user allows it', async () => {
  await push.start(onId);
  expect(subscription.optIn).toHaveBeenCalledOnce();

  requestPermission.mockResolvedValueOnce(false);
  await push.start(onId);
  expect(subscription.optIn).toHaveBeenCalledOnce();
});

test('a session that ends before its start was asked for leaves no notification, and gets none', () => {
  push.stop();
  expect(subscription.optOut).toHaveBeenCalledOnce();
  expect(clearAll).toHaveBeenCalledOnce();
});

test('an id that comes late is told once, and to nobody after the end of the session', async () => {
  await push.start(onId);
  change({ current: {} });
  change({ current: { id: 'phone-1' } });
  change({ current: { id: 'phone-1' } });
  push.stop();
  change({ current: { id: 'phone-2' } });
  expect(onId.mock.calls).toEqual([[''], ['phone-1']]);

  subscription.getIdAsync.mockResolvedValueOnce('phone-2');
  await push.start(onId);
  expect(onId).toHaveBeenLastCalledWith('phone-2');
});

test('who signs out while being asked gets no notifications of the last session', async () => {
  let answer = (_isAllowed: boolean) => {};
  requestPermission.mockReturnValueOnce(
    new Promise(resolve => {
      answer = resolve;
    }),
  );
  const starting = push.start(onId);
  push.stop();
  answer(true);
  await starting;
  expect(subscription.optOut).toHaveBeenCalledOnce();
  expect(subscription.optIn).not.toHaveBeenCalled();
  expect(onId).not.toHaveBeenCalled();
});
