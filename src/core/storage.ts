import { device } from './deviceStorage';
import type { Account, FilterTag, GeoPoint, NavigationInfo, UserAccountStatus } from './records';
import { report } from './report';

/** What the device remembers, as JSON text under these keys. */
export interface Stored {
  token: string;
  account: Account;
  lastLoginInfo: { email?: string; phoneNumber?: string; cellphone_country_code?: string };
  /** The role in the telehealth service. */
  LOGGED_USERTYPE: string;
  /** Nothing writes it any more; sign-out still removes what an old version left. */
  business: unknown;
  location: GeoPoint;
  selectedLocation: FilterTag[];
  navigationInfo: NavigationInfo;
  userAccountStatus: UserAccountStatus;
  /** Payments whose outcome isn't known yet. */
  unsettledPayments: UnsettledPayment[];
  /** An SOS whose end its user doesn't know yet. */
  openSos: SosMark[];
  /** What users wrote in conversations and the platform hasn't confirmed. */
  unsentTexts: UnsentText[];
  /** What a browser is known by. */
  deviceId: string;
  firstLaunch: boolean;
  firstCustomHomeLaunch: boolean;
}

export interface UnsettledPayment {
  /** Names the attempt. */
  id: string;
  userId: number;
  purchase: string;
  /** How checkout paid; consultations are paid on a page of their own. */
  method?: 'account' | 'card';
  /** By the device's clock. */
  time: number;
}

export interface SosMark {
  id: string;
  userId: number;
}

export interface UnsentText {
  userId: number;
  /** Its conversation. */
  inboxId: number;
  text: string;
  /** When it was written, by the device's clock. */
  time: string;
  /** The platform's time of the newest message by then, in milliseconds; null where none was known. */
  after: number | null;
}

type StorageKey = keyof Stored;

/** All others are records. What is plain is no JSON text. */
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

/** What the device couldn't keep: it is there until the application ends. */
const unkept = new Map<StorageKey, string>();

/** Marks of what is under way. Payments and alarms outlive the session, and so do their marks. */
type MarkKey = 'unsettledPayments' | 'openSos' | 'unsentTexts';

/** One change of marks after the other: each sees what the last one has written. */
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

  /** Never rejects: what the device can't keep is only missing at the next start. */
  async write<Key extends StorageKey>(key: Key, value: Stored[Key]): Promise<void> {
    const text = kinds[key] === 'plain' ? String(value) : JSON.stringify(value);
    try {
      await device.write(key, text);
      unkept.delete(key);
    } catch (failure) {
      unkept.set(key, text);
      report(failure, { operation: `write ${key}` });
    }
  },

  readMarks: async <Key extends MarkKey>(key: Key): Promise<Stored[Key]> =>
    (await storage.read(key)) ?? ([] as unknown as Stored[Key]),

  changeMarks<Key extends MarkKey>(key: Key, change: (marks: Stored[Key]) => Stored[Key]): Promise<void> {
    changing = changing.then(async () => storage.write(key, change(await storage.readMarks(key))));
    return changing;
  },

  remove(key: StorageKey): Promise<void> {
    unkept.delete(key);
    return device.remove(key);
  },
};
