import { OneSignal } from 'react-native-onesignal';
import { AppConfig } from '#/core/config';

const { Notifications, User } = OneSignal;
let isStarted = false;
let isWanted = false;

/** Push notifications of this device. */
export const push = {
  /**
   * Turns delivery on, as far as the user allows it, and resolves with the push service's id of this
   * device: empty while the service hasn't given one, null where there are no push notifications.
   */
  async start(): Promise<string | null> {
    if (!AppConfig.ONE_SIGNAL_ID) return null;
    if (!isStarted) OneSignal.initialize(AppConfig.ONE_SIGNAL_ID);
    isStarted = true;
    isWanted = true;
    const isAllowed = await Notifications.requestPermission(false);
    // The user may have signed out before answering.
    if (isAllowed && isWanted) User.pushSubscription.optIn();
    return (await User.pushSubscription.getIdAsync()) ?? '';
  },

  /** Nothing more is delivered until the next start. */
  stop(): void {
    isWanted = false;
    if (isStarted) User.pushSubscription.optOut();
  },
};
