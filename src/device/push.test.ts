import { beforeEach, expect, test, vi } from 'vitest';

const subscription = { optIn: vi.fn(), optOut: vi.fn(), getIdAsync: vi.fn(async () => null) };
const requestPermission = vi.fn(async () => true);
vi.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: vi.fn(),
    Notifications: { requestPermission },
    User: { pushSubscription: subscription },
  },
}));

vi.stubEnv('EXPO_PUBLIC_ONE_SIGNAL_ID', 'push-application');
const { push } = await import('./push.ts');

beforeEach(() => vi.clearAllMocks());

test('delivery starts when the user allows it, also before the device has its id', async () => {
  expect(await push.start()).toBe('');
  expect(subscription.optIn).toHaveBeenCalledOnce();

  requestPermission.mockResolvedValueOnce(false);
  await push.start();
  expect(subscription.optIn).toHaveBeenCalledOnce();
});

test('who signs out while being asked gets no notifications of the last session', async () => {
  let answer = (_isAllowed: boolean) => {};
  requestPermission.mockReturnValueOnce(
    new Promise(resolve => {
      answer = resolve;
    }),
  );
  const starting = push.start();
  push.stop();
  answer(true);
  await starting;
  expect(subscription.optOut).toHaveBeenCalledOnce();
  expect(subscription.optIn).not.toHaveBeenCalled();
});
