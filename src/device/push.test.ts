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

test('notifications are turned on only if the user allows them', async () => {
  await push.start(onId);
  expect(subscription.optIn).toHaveBeenCalledOnce();

  requestPermission.mockResolvedValueOnce(false);
  await push.start(onId);
  expect(subscription.optIn).toHaveBeenCalledOnce();
});

test('stopping turns notifications off and removes them, even without a start before', () => {
  push.stop();
  expect(subscription.optOut).toHaveBeenCalledOnce();
  expect(clearAll).toHaveBeenCalledOnce();
});

test('an id that is assigned later is reported once, and not after the session has ended', async () => {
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

test('notifications stay off if the user signs out before answering the permission dialog', async () => {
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
