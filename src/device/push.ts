import { OneSignal } from 'react-native-onesignal';
import { AppConfig } from '#/core/platform/config';

type OnId = (id: string) => void;

const { Notifications, User } = OneSignal;
let isInitialized = false;

/** The callback of the last `start`, until `stop`. */
let listener: OnId | null = null;
let reportedId: string | undefined;

function reportId(id: string) {
  if (id === reportedId) return;
  reportedId = id;
  listener?.(id);
}

function initialize() {
  if (isInitialized) return;
  isInitialized = true;
  OneSignal.initialize(AppConfig.ONE_SIGNAL_ID);
  User.pushSubscription.addEventListener('change', ({ current: { id } }) => id && reportId(id));
}

export const push = {
  /**
   * Turns notifications on, if the user allows them. `onId` gets this device's id from the push service. If there is
   * none yet, for example at the first start, it first gets an empty text, and the id later.
   */
  async start(onId: OnId): Promise<void> {
    if (!AppConfig.ONE_SIGNAL_ID) return;
    listener = onId;
    reportedId = undefined;
    initialize();
    const isAllowed = await Notifications.requestPermission(false);
    // The user may have signed out before answering.
    if (isAllowed && listener === onId) User.pushSubscription.optIn();
    const id = await User.pushSubscription.getIdAsync();
    if (listener === onId) reportId(id ?? reportedId ?? '');
  },

  /** Turns notifications off until the next start and removes the shown ones, which another user could read. */
  stop(): void {
    listener = null;
    if (!AppConfig.ONE_SIGNAL_ID) return;
    // A session may end before it has called `start`.
    initialize();
    User.pushSubscription.optOut();
    Notifications.clearAll();
  },
};
