import type { SceneParams } from '#/core/navigation/router';
import type { SceneKey } from '#/core/navigation/scenes';
import { app } from '#/core/user/app';
import { isInMauritius } from '#/core/user/market';
import type { ContactsType } from '#/features/inbox';
import type { DeepLinkFlag } from './deepLink';
import {
  MainTab,
  MarketplaceType,
  type NavigationBanner,
  type NavigationItem,
  type NavigationType,
} from './records';

/** A tab of the main scene, and what it shows. */
export interface TabDestination {
  to: 'tab';
  tab: MainTab;
  appId?: number;
  /** The selected tab within the inbox, the wallet or the pay scene. */
  position?: number;
}

export type Chooser = 'shop' | 'marketplace' | 'travel';

export type Destination =
  | TabDestination
  | { to: 'scene'; key: SceneKey; params?: object }
  /** The telehealth home scene, in the user's last role. */
  | { to: 'carevia' }
  | { to: 'chooser'; chooser: Chooser; appId?: number }
  | { to: 'ask' | 'redeem' }
  | { to: 'askBusiness'; business: { id?: number; name?: string; picture?: string | null } }
  /** A page of further items. */
  | { to: 'page'; item: NavigationItem }
  | { to: 'external'; url: string };

interface Entry {
  name?: string;
  /** A full URL. */
  image_url?: string | null;
  /** The application or business whose content is shown. */
  appId?: number;
  /** The id of a single shop, subscription or campaign to show. */
  itemId?: string | number | null;
  /** The business whose home screen is shown. */
  homeId?: number;
}

type Row = (entry: Entry) => Destination;

/** The parameters of a scene, if its feature declares them. Otherwise any object is accepted. */
type ParamsOf<Key> = Key extends keyof SceneParams ? SceneParams[Key] : object;

const scene =
  <Key extends SceneKey>(key: Key, params?: (entry: Entry) => ParamsOf<Key>): Row =>
  entry => ({ to: 'scene', key, params: params?.(entry) });

const tab =
  (number: MainTab, position?: number): Row =>
  ({ appId }) => ({ to: 'tab', tab: number, appId, position });

const chooser =
  (name: Chooser): Row =>
  ({ appId }) => ({ to: 'chooser', chooser: name, appId });

/** The id of the platform's own app. For `unfiltered` destinations it means "all businesses". */
const PLATFORM = 46;
const unfiltered =
  (row: Row): Row =>
  entry =>
    row(entry.appId === PLATFORM ? { ...entry, appId: undefined } : entry);

const ofApp = ({ appId }: Entry) => ({ app_id_value: appId });
const people = (contactsType: ContactsType) => (entry: Entry) => ({ ...ofApp(entry), contactsType });
const offers = (selectedVoucherCategory: number) => (entry: Entry) => ({
  ...ofApp(entry),
  selectedVoucherCategory,
});
const shops = (selectedShopMainMenu: string) => (entry: Entry) => ({ ...ofApp(entry), selectedShopMainMenu });
const listings = (selectedMarketplaceType: MarketplaceType) => (entry: Entry) => ({
  ...ofApp(entry),
  selectedMarketplaceType,
});

/** Every key that the platform, a link or a chooser may name. */
const destinations: Record<string, Row> = {
  electricity: scene('electricity'),
  dstv: scene('dstv'),
  water: scene('water'),
  airtimeAndData: scene('airtimeAndData'),
  buy: scene('buyMenu'),
  subscriptions: scene('subscriptions', ofApp),
  singleSubscription: scene('subscriptions', ({ itemId }) => ({ singleSubscriptionId: itemId })),
  loyalty: scene('loyalty', ofApp),
  tieredLoyalty: scene('CampaignLoyalty', ({ homeId }) => ({ app_id: homeId })),
  tieredLoyaltyDetail: scene('CampaignLoyaltyDetail', ({ itemId }) => ({ tieredLoyaltyId: itemId ?? 0 })),
  win: scene('winMenu', ofApp),
  lotto: scene('lotto'),
  sos: scene('sos'),
  carevia: () => ({ to: 'carevia' }),
  more: scene('morePage', ofApp),
  editProfile: scene('editProfile'),
  switch: scene('editHomeScreen'),
  // The platform also sends this spelling.
  swicth: scene('editHomeScreen'),

  travelMap: scene('travelMap'),
  navigate: scene('navigateMenu'),
  navigateMenu: scene('navigateMenu'),
  myConcierge: scene('myOperator'),
  myOperator: scene('myOperator'),
  directory: scene('contacts', people('directory')),
  contacts: scene('contacts', people('contacts')),
  brochures: unfiltered(scene('brochures', ofApp)),
  bidQuote: unfiltered(scene('quoteBidVelmo', ofApp)),
  quoteBidVelmo: unfiltered(scene('quoteBidVelmo', ofApp)),
  cabVelmo: scene('cabVelmo', ofApp),

  vouchers: scene('vouchers', ofApp),
  giftgrab: scene('vouchers', ofApp),
  grabvoucher: scene('vouchers', offers(1)),
  grabVouchers: scene('vouchers', offers(1)),
  giftvoucher: scene('vouchers', offers(2)),
  giftVouchers: scene('vouchers', offers(2)),
  shopEats: scene('shop', shops('EATS')),
  shopStore: scene('shop', shops('STORE')),
  singleShop: scene('shopProduct', ({ itemId }) => ({ selectedBusinessId: itemId })),
  marketplaceShop: scene('marketPlace', listings(MarketplaceType.shop)),
  marketplaceProperty: scene('marketPlace', listings(MarketplaceType.property)),
  marketplaceCar: scene('marketPlace', listings(MarketplaceType.car)),
  marketplaceAgriculture: scene('marketPlace', listings(MarketplaceType.agriculture)),
  marketplaceRaffle: scene('marketPlace', listings(MarketplaceType.raffle)),
  marketplaceAuction: scene('marketPlace', listings(MarketplaceType.auction)),

  feeds: tab(MainTab.feed),
  feed: tab(MainTab.feed),
  inbox: tab(MainTab.inbox),
  // Never filtered by business, because the inbox badge counts the notifications of all.
  notifications: () => ({ to: 'tab', tab: MainTab.inbox, position: 1 }),
  wallet: tab(MainTab.wallet),
  // In Mauritius the vouchers are the wallet's first tab.
  myVouchers: entry => tab(MainTab.wallet, isInMauritius(app.get()) ? 0 : 1)(entry),
  myquerls: tab(MainTab.wallet, 3),
  transactionhistory: tab(MainTab.wallet, 4),
  pay: tab(MainTab.pay, 0),
  merchants: tab(MainTab.pay, 1),
  parking: tab(MainTab.pay, 2),

  askVelmo: () => ({ to: 'ask' }),
  redeem: () => ({ to: 'redeem' }),
  askBusiness: ({ appId, name, image_url }) => ({
    to: 'askBusiness',
    // The tile is named "Ask Ed", but the chat is with "Ed".
    business: { id: appId, name: name?.replace(/^ask /i, ''), picture: image_url },
  }),
  shop: chooser('shop'),
  marketplace: unfiltered(chooser('marketplace')),
  yelloPages: unfiltered(chooser('travel')),
};

type Source = 'tile' | 'banner' | 'page' | 'link' | 'option';

/** By source: the keys that ignore the business filter. */
const ofEveryApp: Partial<Record<Source, readonly string[]>> = {
  banner: ['loyalty', 'cabVelmo'],
  link: ['loyalty', 'pay'],
  page: [
    'subscriptions',
    'win',
    'directory',
    'brochures',
    'bidQuote',
    'quoteBidVelmo',
    'shop',
    'shopEats',
    'shopStore',
    'marketplace',
    'inbox',
    'pay',
  ],
};

/** By source: the keys that lead somewhere else than in `destinations`. */
const exceptions: Partial<Record<Source, Record<string, Row>>> = {
  // Opened without a role, the telehealth service asks for one, so users can switch roles here.
  page: { carevia: scene('careviaHome') },
};

function lookUp(source: Source, key: string, entry: Entry): Destination | undefined {
  if (!Object.hasOwn(destinations, key)) return;
  const isOfEveryApp = ofEveryApp[source]?.includes(key);
  const row = exceptions[source]?.[key] ?? destinations[key];
  return row?.(isOfEveryApp ? { ...entry, appId: undefined } : entry);
}

/** Undefined if the text isn't a whole number: the destination then uses its own default. */
function wholeNumber(text?: string | number | null): number | undefined {
  return /^\d+$/.test(String(text ?? '').trim()) ? Number(text) : undefined;
}

/** `homeId` is the business whose home screen is shown. */
export function itemDestination(
  item: NavigationItem,
  homeId: number,
  source: Source = 'tile',
): Destination | undefined {
  const { name, image_url, type, value, link, value_id, type_value_id } = item;
  const entry = { name, image_url, appId: wholeNumber(value_id), itemId: type_value_id, homeId };
  const address = value || link || '';
  switch (type) {
    case 'APP-PAGE':
      return lookUp(source, value ?? '', entry);
    case 'GRID-PAGE':
    case 'LIST-PAGE':
      return { to: 'page', item };
    case 'WEBVIEW-PAGE':
      return { to: 'scene', key: 'web', params: { title: name, url: address } };
    case 'EXTERNAL':
      return { to: 'external', url: address };
  }
}

const bannerTypes: Record<string, NavigationType> = {
  WEB_VIEW: 'WEBVIEW-PAGE',
  EXTERNAL: 'EXTERNAL',
  APP_PAGE: 'APP-PAGE',
};

export function bannerDestination(banner: NavigationBanner, homeId: number): Destination | undefined {
  const { name = '', type_value: value, value_id, type_value_id } = banner;
  const type = bannerTypes[banner.type ?? ''];
  return type && itemDestination({ id: 0, name, type, value, value_id, type_value_id }, homeId, 'banner');
}

/** The destination key for each flag of a deep link. */
const links: Record<DeepLinkFlag, string> = {
  askvelmo: 'askVelmo',
  buy: 'buy',
  airtime: 'airtimeAndData',
  shopeats: 'shopEats',
  shopstore: 'shopStore',
  singleshop: 'singleShop',
  vouchers: 'vouchers',
  marketplace: 'marketplace',
  loyalty: 'loyalty',
  directory: 'directory',
  sos: 'sos',
  bidQuote: 'bidQuote',
  more: 'more',
  switchPage: 'switch',
  navigate: 'navigate',
  cabVelmo: 'cabVelmo',
  wallet: 'wallet',
  qrscanner: 'pay',
  parking: 'parking',
  merchants: 'merchants',
};

type LinkParams = { [Flag in DeepLinkFlag]?: true } & { value_id?: string | number };

export function linkDestination(params: LinkParams): Destination | undefined {
  const flag = (Object.keys(links) as DeepLinkFlag[]).findLast(name => params[name]);
  const { value_id } = params;
  return flag && lookUp('link', links[flag], { appId: wholeNumber(value_id), itemId: value_id });
}

/** `appId` is the business for which the chooser was opened. */
export const optionDestination = (key: string, appId?: number): Destination | undefined =>
  lookUp('option', key, { appId });
