/*
 * Defines the fixed content of the home screens: tiles, banners, groups, sub-pages and link pages.
 * Everything is built once at load, from top to bottom, and the order counts: pages and groups
 * look up ids in tiles, so tiles has to stand above them. Tiles get their ids from their position,
 * groups refer to them by ranges of positions, and pages is keyed by the id of the tile that opens
 * a page. Handlers in home.ts read these values and copy tiles before adding to them.
 */
import type {
  LinkPage,
  NavigationBanner,
  NavigationGroup,
  NavigationItem,
  NavigationType,
} from '#/features/home/records';
import { address } from '../../responses';

/** Sample home screens of a small town, with every kind of tile, banner and page. */

const blue = '#2F6FDE';
const green = '#1E9E7A';
const orange = '#E88A1A';
const pink = '#D9467A';
const purple = '#7A5AC8';
const red = '#CF3B30';
const slate = '#4B6478';

/**
 * Two of the sample pages that home.ts serves itself. The full address is used as the value of a
 * tile, the target of a banner or the link of a link page.
 */
const newsPage = address('/pages/town-news');
const hoursPage = address('/pages/opening-hours');

/**
 * The size is part of the path, so each picture built here is requested at 200 by 200. Most
 * banners below write their own path or only a name.
 */
const image = (name: string) => address(`/cdn/image/upload/c_fill,h_200,w_200/v1/${name}`);

/**
 * The three omitted fields are set by position or argument and cannot be overridden. The others
 * can, as tile spreads the extras last: this is how "Town guide" becomes a GRID-PAGE instead of
 * the usual APP-PAGE.
 */
type Extras = Partial<Omit<NavigationItem, 'id' | 'name' | 'value'>>;

/** A tile that opens a feature. Its picture is an icon on a `background` colour, or fills the tile. */
const tile = (name: string, picture: string, background: string, value: string, extras: Extras = {}) => ({
  name,
  image_url: image(background ? `icon-${picture}` : picture),
  background,
  type: 'APP-PAGE' as NavigationType,
  value,
  ...extras,
});

/**
 * The position decides the id: Airtime & Data is 301, Electricity 302 and the last tile, Opening
 * hours, 356. Adding one in the middle moves the ids after it and also shifts the ranges that the
 * groups below cut out with ids. A new tile at the end disturbs neither, and "Everything" picks it
 * up by itself. Names have to stay unique here, because tileId finds only the first match.
 */
export const tiles: NavigationItem[] = [
  tile('Airtime & Data', 'smartphone', blue, 'airtimeAndData'),
  tile('Electricity', 'zap', blue, 'electricity'),
  tile('Pay', 'scan-line', slate, 'pay'),
  tile('Velmo Eats', 'utensils', orange, 'shopEats', { value_id: '1716', tag: 'NEW' }),
  tile('Vouchers', 'ticket', pink, 'vouchers', { tag: '3' }),
  tile('Loyalty', 'award', pink, 'loyalty', { value_id: '1716' }),
  tile('Market place', 'store', orange, 'marketplace', { value_id: '46' }),
  tile('SOS', 'siren', red, 'sos'),
  tile('Ask me', 'message-circle-question-mark', purple, 'askVelmo'),
  tile('Town guide', 'map-pinned', green, '', { type: 'GRID-PAGE' }),
  tile('Travel', 'plane', green, 'yelloPages', { value_id: '46' }),
  tile('Shop', 'shopping-cart', orange, 'shop', { value_id: '46' }),
  tile('Win', 'gift', pink, 'win', { value_id: '1716' }),
  tile('Water', 'droplet', blue, 'water'),
  tile('DStv', 'tv', blue, 'dstv'),
  tile('Parking', 'circle-parking', slate, 'parking', { value_id: '1716' }),
  tile('Feed', 'newspaper', purple, 'feeds', { value_id: '1716' }),
  tile('Switch', 'layout-grid', slate, 'switch'),
  tile('Redeem', 'badge-check', pink, 'redeem'),
  tile('More', 'ellipsis', slate, 'more', { value_id: '1716' }),

  tile('Buy', 'shopping-basket', blue, 'buy'),
  tile('Subscriptions', 'repeat', purple, 'subscriptions', { value_id: '1716' }),
  tile('Gold club', 'crown', orange, 'singleSubscription', { type_value_id: 31 }),
  tile('My profile', 'user-round', slate, 'editProfile'),
  tile('Travel map', 'map', green, 'travelMap'),
  tile('Navigate', 'compass', green, 'navigate'),
  tile('Concierge', 'concierge-bell', green, 'myConcierge'),
  tile('Directory', 'book-open', green, 'directory', { value_id: '1716' }),
  tile('Contacts', 'contact-round', purple, 'contacts', { value_id: '1716' }),
  tile('Brochures', 'book-image', green, 'brochures', { value_id: '46' }),
  tile('Bid & Quote', 'gavel', slate, 'bidQuote', { value_id: '46' }),
  tile('Cab', 'car-taxi-front', orange, 'cabVelmo', { value_id: '1716' }),
  tile('Grab a voucher', 'hand-heart', pink, 'grabvoucher', { value_id: '1716' }),
  tile('Gift a voucher', 'package-open', pink, 'giftvoucher', { value_id: '1716' }),
  tile('Velmo Store', 'shopping-bag', orange, 'shopStore', { value_id: '1716' }),
  tile('Bakery am Markt', 'shops-bakery', '', 'singleShop', { type_value_id: '2101' }),
  tile('Shop & Buy', 'tags', orange, 'marketplaceShop'),
  tile('Properties', 'house', orange, 'marketplaceProperty'),
  tile('Cars', 'car', orange, 'marketplaceCar'),
  tile('Agriculture', 'tractor', orange, 'marketplaceAgriculture'),
  tile('Raffles', 'tickets', orange, 'marketplaceRaffle'),
  tile('Auctions', 'hammer', orange, 'marketplaceAuction'),
  tile('Doctor online', 'stethoscope', red, 'carevia'),
  tile('Lotto', 'dices', pink, 'lotto'),
  tile('Spend & climb', 'trophy', pink, 'tieredLoyalty'),
  tile('Inbox', 'inbox', purple, 'inbox', { value_id: '1716' }),
  tile('Notifications', 'bell', purple, 'notifications'),
  tile('Wallet', 'wallet', slate, 'wallet'),
  tile('My vouchers', 'ticket-check', pink, 'myVouchers'),
  tile('My coins', 'coins', slate, 'myquerls'),
  tile('History', 'rotate-ccw-clock', slate, 'transactionhistory'),
  tile('Merchants', 'hand-coins', slate, 'merchants', { value_id: '1716' }),
  tile('Ask Kalahari Tours', 'places-kalahari', '', 'askBusiness', { value_id: '2102' }),
  tile('City services', 'landmark', green, '', { type: 'LIST-PAGE' }),
  tile('Town news', 'radio', purple, newsPage, { type: 'WEBVIEW-PAGE' }),
  tile('Opening hours', 'clock', slate, hoursPage, { type: 'EXTERNAL' }),
].map((item, index) => ({ id: 301 + index, order: index + 1, ...item }));

/**
 * The entries differ on purpose in form: file_url is a full address in some and a bare name in
 * others, and "Market day" and "Good morning" have no type and so no target. Code that reads
 * banners has to accept all of these.
 */
export const banners: NavigationBanner[] = [
  {
    file_type: 'IMAGE',
    file_url: address('/cdn/image/upload/w_auto,q_auto/v1/places-sossusvlei'),
    name: 'Town news',
    type: 'WEB_VIEW',
    type_value: newsPage,
  },
  {
    file_type: 'IMAGE',
    file_url: 'food-braai-weekend',
    name: 'Braai weekend',
    type: 'APP_PAGE',
    type_value: 'vouchers',
    value_id: '1716',
  },
  {
    file_type: 'VIDEO',
    file_url: address('/cdn/video/upload/v1/market-day'),
    file_path: 'market-day',
    name: 'Market day',
  },
  {
    file_type: 'IMAGE',
    file_url: address('/cdn/image/upload/w_auto,q_auto/v1/shops-opening'),
    name: 'Opening hours',
    type: 'EXTERNAL',
    type_value: hoursPage,
  },
  { file_type: 'IMAGE', file_url: 'places-waterberg', name: 'Good morning' },
  {
    file_type: 'IMAGE',
    file_url: 'places-summit',
    name: 'Climb to Gold',
    type: 'APP_PAGE',
    type_value: 'tieredLoyaltyDetail',
    type_value_id: 1,
  },
];

/**
 * Numbers the tiles of a sub-page from a given start, as tiles does from 301. The ranges in use
 * are 601 to 612, 631 to 634, 651 to 654 and 671. They must not overlap, since a tile's id is also
 * the key of the page it opens. The keys 601 and 654 below are "Sights" and "Around town", so
 * moving those two within their lists would attach their pages to other tiles.
 */
const numbered = (from: number, items: ReturnType<typeof tile>[]): NavigationItem[] =>
  items.map((item, index) => ({ id: from + index, order: index + 1, ...item }));

/**
 * Looks only at the main tiles, by exact name; "Sights", which exists on a sub-page alone, gives
 * 0. No tile has the id 0, so a misspelt name raises no error: tilesWith drops it, and as a key in
 * pages it would leave the page out of reach.
 */
export const tileId = (name: string) => tiles.find(item => item.name === name)?.id ?? 0;

/** Pages with further tiles, by the id of the tile that opens them. */
export const pages = new Map<number, NavigationItem[]>([
  [
    tileId('Town guide'),
    numbered(601, [
      tile('Sights', 'camera', green, '', { type: 'LIST-PAGE' }),
      tile('Restaurants', 'utensils', orange, 'shopEats'),
      tile('Shop', 'shopping-cart', orange, 'shop'),
      tile('Market place', 'store', orange, 'marketplace'),
      tile('Merchants', 'hand-coins', slate, 'merchants', { value_id: '1716' }),
      tile('My coins', 'coins', slate, 'myquerls'),
      tile('Directory', 'book-open', green, 'directory'),
      tile('Ask me', 'message-circle-question-mark', purple, 'askVelmo'),
      tile('Town news', 'radio', purple, newsPage, { type: 'WEBVIEW-PAGE' }),
      tile('Nothing yet', 'construction', slate, '', { type: 'GRID-PAGE' }),
      tile('Feed', 'newspaper', purple, 'feed', { value_id: '1716' }),
      tile('Taxi', 'car-taxi-front', orange, 'cabVelmo', { value_id: '1716' }),
    ]),
  ],
  [
    601,
    numbered(651, [
      tile('Christ Church', 'places-church', '', 'travelMap'),
      tile('Craft Centre', 'shops-crafts', '', 'singleShop', { type_value_id: '2103' }),
      tile('National Botanic Garden and Viewpoint', 'places-garden', '', 'navigateMenu'),
      tile('Around town', 'footprints', green, '', { type: 'GRID-PAGE' }),
    ]),
  ],
  [654, numbered(671, [tile('Parking', 'circle-parking', slate, 'parking', { value_id: '1716' })])],
  [
    tileId('City services'),
    numbered(631, [
      tile('Electricity', 'zap', blue, 'electricity'),
      tile('Water', 'droplet', blue, 'water'),
      tile('Emergency', 'siren', red, 'sos'),
      tile('Opening hours', 'clock', slate, hoursPage, { type: 'EXTERNAL' }),
    ]),
  ],
]);

/**
 * Adds what the server needs to build the screen to the record that the application knows. The
 * group routes return these objects whole, so the added fields are sent along.
 */
export interface Group extends NavigationGroup {
  business_id: number;
  accent_color: string;
  /** Colour of the screen. Without it the business colour is used. */
  background?: string;
  /**
   * Ids of main tiles in the order of display. They need not include "Switch", which homeTilesOf
   * adds when it is missing.
   */
  tiles: number[];
}

/**
 * The end is not included: ids(13, 15) gives 314 and 315, which are Water and DStv. The numbers
 * are positions in tiles, counted from 0, not ids.
 */
const ids = (from: number, to: number) => tiles.slice(from, to).map(({ id }) => id);

/**
 * Extras come last and replace the defaults, so a group names only what differs: a business and
 * colours of its own, or selectable 0 to close it.
 */
const group = (
  id: number,
  name: string,
  picture: string,
  tileIds: number[],
  extras: Partial<Group> = {},
): Group => ({
  id,
  name,
  image: image(picture),
  editable: 0,
  selectable: 1,
  business_id: 1716,
  accent_color: '#F7CA19',
  tiles: tileIds,
  ...extras,
});

/** Id of the group that each user puts together. */
export const OWN_GROUP = 2;

/**
 * The first twenty tiles, among them "Switch" in the eighteenth place. It has a name of its own
 * because groupOf falls back to it for users who have not chosen yet.
 */
export const everyday = group(1, 'Everyday', 'places-windhoek', ids(0, 20));

/**
 * Group ids are written by hand and must stay unique, as the set route takes the first match.
 * "Bills only" has five tiles and shows six in Namibia with "Switch"; elsewhere Water and DStv go,
 * and four remain.
 */
export const groups: Group[] = [
  everyday,
  group(OWN_GROUP, 'My own home', '', [], { image: '', editable: 1 }),
  group(3, 'Everything', 'shops-everything', ids(0, tiles.length)),
  group(4, 'Kalahari Mall', 'shops-mall', [...ids(3, 6), ...ids(32, 42)], {
    business_id: 2100,
    accent_color: '#E88A1A',
    background: '#8C3B1F',
  }),
  group(5, 'Kalahari Tours', 'places-kalahari', [...ids(24, 32), ...ids(52, 55)], {
    business_id: 2102,
    accent_color: '#1E9E7A',
    background: '#155E4B',
  }),
  group(6, 'Bills only', 'cards-bills', [...ids(0, 3), ...ids(13, 15)]),
  group(7, 'Rewards', 'food-cake', [...ids(4, 6), ...ids(12, 13), ...ids(32, 34), ...ids(43, 45)]),
  group(8, 'Swakopmund', 'places-swakopmund', ids(4, 24)),
  group(9, 'Walvis Bay', 'places-walvis', ids(2, 18)),
  group(10, 'Oshakati Open Market and Surrounding Villages', 'shops-oshakati', ids(1, 13)),
  group(11, 'Otjiwarongo', 'places-otjiwarongo', ids(3, 14)),
  group(12, 'Port Louis', 'places-port-louis', ids(0, 9)),
  group(13, 'Curepipe', 'places-curepipe', ids(5, 16)),
  group(14, 'Coming soon', 'places-future', ids(0, 1), { selectable: 0 }),
];

/**
 * The parent is 0 for a page directly below the start page, otherwise the id of the page above.
 * Only pages that open something else have a link; the LIST and GRID ones show their children
 * instead.
 */
const linkPage = (
  id: number,
  parent_id: number | undefined,
  name: string,
  picture: string,
  type: LinkPage['type'],
  link?: string,
): LinkPage => ({ id, parent_id, name, image_url: image(picture), type, link });

/** The start page has no parent: closing it leaves the link pages. */
export const startPage = linkPage(700, undefined, 'Quenzo Town', 'places-town', 'GRID-PAGE');

/**
 * The start page is in the list so that it can also be fetched by its id, 700. Having no parent,
 * it never turns up among the children, not even its own. The others form a tree: 701 holds 711
 * and 712, and 711 holds 721. A parent id that no page has would make its page impossible to reach
 * from the start.
 */
export const linkPages: LinkPage[] = [
  startPage,
  linkPage(701, 0, 'Visitors', 'people-visitors', 'LIST-PAGE'),
  linkPage(702, 0, 'Town news', 'cards-news', 'WEBVIEW-PAGE', newsPage),
  linkPage(703, 0, 'Doctor online', 'people-doctor', 'APP-PAGE', 'carevia'),
  linkPage(704, 0, 'Clubs', 'food-clubs', 'LIST-PAGE'),
  linkPage(711, 701, 'Where to sleep', 'shops-hotel', 'GRID-PAGE'),
  linkPage(712, 701, 'Opening hours', 'shops-hours', 'WEBVIEW-PAGE', hoursPage),
  linkPage(721, 711, 'House rules', 'places-house', 'WEBVIEW-PAGE', hoursPage),
];
