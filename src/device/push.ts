import { OneSignal } from 'react-native-onesignal';
import { AppConfig } from '#/core/config';

type OnId = (id: string) => void;

const { Notifications, User } = OneSignal;
let isInitialized = false;

/** Who wants to know the device's id, from a start until the next stop. */
let listener: OnId | null = null;
let told: string | undefined;

function tell(id: string) {
  if (id === told) return;
  told = id;
  listener?.(id);
}

function initialize() {
  if (isInitialized) return;
  isInitialized = true;
  OneSignal.initialize(AppConfig.ONE_SIGNAL_ID);
  User.pushSubscription.addEventListener('change', ({ current: { id } }) => id && tell(id));
}

/** Push notifications of this device. */
export const push = {
  /**
   * Turns delivery on, as far as the user allows it. `onId` gets the push service's id of this device: an empty
   * one while the service hasn't given any, as at the first start, and the right one once it has.
   */
  async start(onId: OnId): Promise<void> {
    if (!AppConfig.ONE_SIGNAL_ID) return;
    listener = onId;
    told = undefined;
    initialize();
    const isAllowed = await Notifications.requestPermission(false);
    // The user may have signed out before answering.
    if (isAllowed && listener === onId) User.pushSubscription.optIn();
    const id = await User.pushSubscription.getIdAsync();
    if (listener === onId) tell(id ?? told ?? '');
  },

  /** Nothing more is delivered until the next start, and what was delivered is gone: the next user may read it. */
  stop(): void {
    listener = null;
    if (!AppConfig.ONE_SIGNAL_ID) return;
    // A session may end before it has started anything.
    initialize();
    User.pushSubscription.optOut();
    Notifications.clearAll();
  },
};
