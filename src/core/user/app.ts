import { notify } from '../notices/notify';
import { observable } from '../observable';
import type {
  Account,
  AppCountry,
  BusinessTheme,
  FilterTag,
  GeoPoint,
  NavigationInfo,
  UserAccountStatus,
} from '../platform/records';
import { storage } from '../storage/storage';

/** What every scene may read about the user, the device and the branding. */
export interface AppState {
  isConnected: boolean;
  account: Account | null;
  business: BusinessTheme;
  token: string | null;
  showYouGotQuerl: boolean;
  location: GeoPoint;
  /** "true" until the intro slides have been shown. */
  showAppIntroSlider: string | null;
  userAccountStatus: UserAccountStatus | null;
  selectedLocation: FilterTag[];
  navigationInfo: NavigationInfo | null;
  /** The user's market, whose currency every price shows. */
  selectedCountry: AppCountry | null;
  // Nothing uses the following fields yet: they are only written.
  cartList: unknown[];
  showCustomHomeModal: boolean | null;
  refresh: boolean;
  appIntroSlider?: unknown;
  appCustomHome?: unknown;
}

const theme: BusinessTheme = {
  id: 1716,
  color_main_hex: '#11448d',
  color_secondary_hex: '#ea0b54',
  color_grey_hex: '#27303A',
};

const initial: AppState = {
  isConnected: true,
  account: null,
  business: theme,
  token: null,
  showYouGotQuerl: false,
  location: { lat: '-21.20101', lng: '17.288762' },
  showAppIntroSlider: null,
  cartList: [],
  showCustomHomeModal: null,
  userAccountStatus: null,
  selectedLocation: [],
  navigationInfo: { accent_color: '#F7CA19' },
  selectedCountry: null,
  refresh: false,
};

export const app = observable(initial);

/** Calls `then` once, as soon as the state meets `condition`. */
export function whenAppState(condition: (state: AppState) => boolean, then: () => void): () => void {
  if (condition(app.get())) {
    then();
    return () => {};
  }
  const stop = app.subscribe(() => {
    if (!condition(app.get())) return;
    stop();
    then();
  });
  return stop;
}

async function readFirstLaunch() {
  app.set({ showAppIntroSlider: (await storage.readText('firstLaunch')) ?? 'true' });
}

async function readCustomHome() {
  app.set({ showCustomHomeModal: (await storage.readText('firstCustomHomeLaunch')) === null });
}

/**
 * The functions of the app context. None writes to the device: callers store what has to survive a restart.
 * Some aren't called yet.
 */
export const appFunctions = {
  updateAccount: (account: Account) => app.set({ account, selectedCountry: account.app_country ?? null }),
  updateRefresh: (refresh: boolean) => app.set({ refresh }),
  updateBusiness: (business: BusinessTheme) =>
    app.set({
      business: {
        ...business,
        color_main_hex: `#${business.color_main_hex}`,
        color_secondary_hex: `#${business.color_secondary_hex}`,
      },
    }),
  updateToken: (token: string) => app.set({ token }),
  /** Keeps the branding and returns to the default location, because scenes need both. */
  clearContext: () => app.set({ account: null, token: null, location: initial.location }),
  updateYouGotQuerl: (showYouGotQuerl: boolean) => app.set({ showYouGotQuerl }),
  updateLocation: (location: GeoPoint) => app.set({ location }),
  updateAppSlider: (appIntroSlider: unknown) => {
    app.set({ appIntroSlider });
    return readFirstLaunch();
  },
  updateCartList: (cartList: unknown[]) => app.set({ cartList }),
  showPopupNotification: notify.message,
  updateCustomHome: (appCustomHome: unknown) => {
    app.set({ appCustomHome });
    return readCustomHome();
  },
  updateNavigationInfo: (navigationInfo: NavigationInfo) => app.set({ navigationInfo }),
  updateUserAccountStatus: (userAccountStatus: UserAccountStatus) => app.set({ userAccountStatus }),
  updateSelectedLocation: (selectedLocation: FilterTag[]) => app.set({ selectedLocation }),
  updateSelectedCountry: (selectedCountry: AppCountry) => app.set({ selectedCountry }),
};

let restoring: Promise<void> | undefined;

/** Restores the state from the device's storage, only once. */
export function restoreApp(): Promise<void> {
  restoring ??= restore();
  return restoring;
}

async function restore() {
  const [account, token, location, navigationInfo, userAccountStatus, selectedLocation] = await Promise.all([
    storage.read('account'),
    storage.read('token'),
    storage.read('location'),
    storage.read('navigationInfo'),
    storage.read('userAccountStatus'),
    storage.read('selectedLocation'),
    readFirstLaunch(),
    readCustomHome(),
  ]);
  app.set({
    // If the device has lost the account or the token, nobody is signed in.
    ...(account && token && { account, token, selectedCountry: account.app_country ?? null }),
    navigationInfo,
    userAccountStatus,
    selectedLocation: selectedLocation ?? [],
    ...(location && { location }),
  });
}
