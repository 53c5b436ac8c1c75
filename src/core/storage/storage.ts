import { report } from '../notices/report';
import type { Account, FilterTag, GeoPoint, NavigationInfo, UserAccountStatus } from '../platform/records';
import { withTimeout } from '../withTimeout';
import { device } from './deviceStorage';

/** The data in the device's storage, as JSON text under these keys. */
export interface Stored {
  token: string;
  account: Account;
  lastLoginInfo: { email?: string; phoneNumber?: string; cellphone_country_code?: string };
  /** The user's role in the telehealth service. */
  LOGGED_USERTYPE: string;
  /** Only old versions of the application have written it. A sign-out removes it. */
  business: unknown;
  location: GeoPoint;
  selectedLocation: FilterTag[];
  navigationInfo: NavigationInfo;
  userAccountStatus: UserAccountStatus;
  /** Payments whose outcome the user hasn't been told yet. */
  unsettledPayments: PaymentAttempt[];
  /** SOS alarms whose end the user hasn't been told yet. */
  openSos: SosMark[];
  /** Chat messages that the platform hasn't confirmed. */
  unsentTexts: UnsentText[];
  /** The id of this browser. */
  deviceId: string;
  firstLaunch: boolean;
  firstCustomHomeLaunch: boolean;
}

export interface PaymentAttempt {
  id: string;
  userId: number;
  purchase: string;
  /** How it was paid in checkout. Missing for consultations, which are paid on a web page. */
  method?: 'account' | 'card';
  /** When the payment was started, by the device's clock. */
  time: number;
}

export interface SosMark {
  id: string;
  userId: number;
}

export interface UnsentText {
  userId: number;
  /** The id of the conversation. */
  inboxId: number;
  text: string;
  /** When the text was written, by the device's clock. */
  time: string;
  /** Whether it certainly hasn't arrived. */
  isFailed?: boolean;
  /**
   * Where the platform's list ended then: the time of its newest message, and how many messages it had with this
   * time. Missing if that isn't known: then only the user can tell whether the text has arrived.
   */
  listEnd?: { time: number; count: number };
}

type StorageKey = keyof Stored;

/** The type of each value. Keys that aren't listed contain records. "plain" is a text that isn't JSON. */
const kinds: { [Key in StorageKey]?: 'string' | 'boolean' | 'list' | 'plain' } = {
  token: 'string',
  LOGGED_USERTYPE: 'plain',
  deviceId: 'string',
  firstLaunch: 'boolean',
  firstCustomHomeLaunch: 'boolean',
  selectedLocation: 'list',
  unsettledPayments: 'list',
  openSos: 'list',
  unsentTexts: 'list',
};

/**
 * In milliseconds: nobody waits longer for a change, because the device's storage may hang. It makes all changes
 * in their order, so a late one can't undo a newer one.
 */
const CHANGE_TIMEOUT = 2000;

/** Values that the device couldn't store. They are in memory until the application ends. */
const unkept = new Map<StorageKey, string>();

/** Lists of unfinished work. Payments and alarms continue after a sign-out, so their lists are kept then. */
type MarkKey = 'unsettledPayments' | 'openSos' | 'unsentTexts';

/** Changes wait for each other, so that each one reads what the last one has written. */
let changing: Promise<void> = Promise.resolve();

export const storage = {
  /** The text as stored; null when the key is missing or can't be read. */
  async readText(key: StorageKey): Promise<string | null> {
    try {
      return unkept.get(key) ?? (await device.read(key));
    } catch (failure) {
      report(failure, { operation: `read ${key}` });
      return null;
    }
  },

  /** Null when the key is missing, empty or damaged. */
  async read<Key extends StorageKey>(key: Key): Promise<Stored[Key] | null> {
    const text = await storage.readText(key);
    if (!text) return null;
    if (kinds[key] === 'plain') return text as Stored[Key];
    try {
      const value = JSON.parse(text);
      const kind = Array.isArray(value) ? 'list' : typeof value;
      return kind === (kinds[key] ?? 'object') ? value : null;
    } catch {
      return null;
    }
  },

  /** Never rejects, even if the device can't store the value: see `unkept`. */
  async write<Key extends StorageKey>(key: Key, value: Stored[Key]): Promise<void> {
    const text = kinds[key] === 'plain' ? String(value) : JSON.stringify(value);
    try {
      await withTimeout(device.write(key, text), CHANGE_TIMEOUT);
      unkept.delete(key);
    } catch (failure) {
      unkept.set(key, text);
      report(failure, { operation: `write ${key}` });
    }
  },

  /** Waits for the changes that have begun: work that has just been finished mustn't look unfinished. */
  readMarks: <Key extends MarkKey>(key: Key): Promise<Stored[Key]> =>
    changing.then(async () => (await storage.read(key)) ?? ([] as unknown as Stored[Key])),

  changeMarks<Key extends MarkKey>(key: Key, change: (marks: Stored[Key]) => Stored[Key]): Promise<void> {
    changing = storage.readMarks(key).then(marks => storage.write(key, change(marks)));
    return changing;
  },

  /** Never rejects. */
  async remove(key: StorageKey): Promise<void> {
    unkept.delete(key);
    try {
      await withTimeout(device.remove(key), CHANGE_TIMEOUT);
    } catch (failure) {
      report(failure, { operation: `remove ${key}` });
    }
  },
};
