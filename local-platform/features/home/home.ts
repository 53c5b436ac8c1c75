/*
 * Serves the home screen: its tiles, banners and groups, the pages behind the tiles, the link
 * pages and the registration of devices. The content comes from homeContent.ts, while the state
 * holds what users change: which group they chose and which tiles they put in their own. The set
 * and update routes write these two maps, and navigationOf reads them to put the whole screen
 * together. The small helpers below the feature are constants that the handlers use only once a
 * request arrives, when the module has finished loading.
 */
import { html } from 'hono/html';
import type { Account, BusinessTheme } from '#/core/platform/records';
import type {
  DeviceRegistration,
  LinkPage,
  NavigationItem,
  NavigationResponse,
} from '#/features/home/records';
import { demoUsers, namibia } from '../../demoUsers';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { requireOwnId } from '../../request';
import { paginate, refuse } from '../../responses';
import { businessOf } from '../chat/starts';
import {
  banners,
  everyday,
  type Group,
  groups,
  linkPages,
  OWN_GROUP,
  pages,
  startPage,
  tileId,
  tiles,
} from './homeContent';

interface HomeScreens {
  /** The group that each user has chosen as home screen, by user id. */
  chosen: Map<number, Group>;
  /** Tile ids of each user's own group, in the user's order. */
  own: Map<number, number[]>;
  /** Whether the application is told that it is out of date. */
  outdated: boolean;
}

declare module '../../platform' {
  interface PlatformState {
    homeScreens: HomeScreens;
    /** Devices that receive push notifications. */
    devices: DeviceRegistration[];
  }
}

/**
 * "Switch" is added on top of these, so a user's own home shows at most twelve tiles.
 */
const MOST_OWN_TILES = 11;

/** Tiles that are shown in Namibia only. */
const namibian: NavigationItem['value'][] = ['water', 'dstv'];

/** The application adds the "#" to the first two colours itself. */
const themes: BusinessTheme[] = [
  {
    id: 1716,
    color_main_hex: '11448d',
    color_secondary_hex: 'ea0b54',
    color_grey_hex: '#27303A',
  },
];

export const home: Feature = platform => {
  platform.seed('devices', () => []);
  // Nobody has chosen a group at first, so groupOf gives everyone the everyday one. Only Selma
  // starts with tiles of her own; for other users ownTilesOf returns an empty list.
  platform.seed('homeScreens', () => ({
    chosen: new Map(),
    own: new Map([[demoUsers.selma.id, ['Electricity', 'SOS', 'Vouchers', 'Ask me'].map(tileId)]]),
    outdated: false,
  }));

  platform.get('/api/workvelmo/getbusiness/:id', request => {
    const theme = themes.find(({ id }) => id === request.number('id'));
    if (!theme) throw refuse(404, 'There is no such business.');
    return { data: theme };
  });

  platform.get('/api/app/:app/navigation', request => {
    request.text('app_version');
    return { data: navigationOf(platform.state, request.user) };
  });

  platform.get('/api/app/banners', request => {
    request.number('app_id');
    return { data: banners };
  });

  platform.get('/api/app/46/navigation/:item', request => {
    // A tile without an entry in pages, such as "Nothing yet", gives an empty page and not a 404.
    const items = pages.get(request.number('item')) ?? [];
    return { data: { navigation: paginate(items, request, 24) } };
  });

  platform.get('/api/v2/app/:app/navigation/groups', request => {
    const search = request.text('search', '').toLowerCase();
    const found = groups.filter(({ name }) => name.toLowerCase().includes(search));
    // The search narrows only the available groups. The current one is returned even when its name
    // does not match.
    return { data: { available: paginate(found, request), current: groupOf(platform.state, request.user) } };
  });

  platform.post('/api/app/:app/navigation/group/:id/set', request => {
    const group = groups.find(({ id }) => id === request.number('id'));
    if (!group) throw refuse(404, 'There is no such home.');
    // An unknown id has been refused with 404 by now; a group that exists but is closed, such as
    // "Coming soon", gets 422. Nothing is stored in either case.
    if (!group.selectable) throw refuse(422, `${group.name} is not available yet.`);
    platform.state.homeScreens.chosen.set(request.user.id, group);
    return { message: `${group.name} is your home now.`, data: group };
  });

  platform.get('/api/app/:app/navigation/list', request => {
    // The user's own tiles come first, in the chosen order and numbered from 1; the rest follow
    // with null. With Lotto, Pay and Water chosen, these get 1, 2 and 3. Comparing the index with
    // own.length works only because each stored id belongs to a tile: tilesWith would drop an
    // unknown one, and the numbers would run on into the other tiles.
    const own = ownTilesOf(platform.state, request.user);
    const others = tiles.filter(({ id }) => !own.includes(id));
    const rows = [...tilesWith(own), ...others].map((tile, index) => ({
      ...tile,
      selected_order: index < own.length ? index + 1 : null,
    }));
    return { data: paginate(rows, request, 24) };
  });

  platform.post('/api/app/:app/navigation/update', request => {
    const { navigation } = request.body;
    // This check has to come before the write, as the other handlers trust the stored ids. Saving
    // does not switch the user to this group; that takes the set route.
    if (!isChoice(navigation)) throw refuse(422, `Choose 1 to ${MOST_OWN_TILES} tiles.`);
    platform.state.homeScreens.own.set(request.user.id, navigation);
    return { message: 'Your home is saved.', data: { navigation } };
  });

  platform.get('/api/app/link-pages/:app/start', () => ({ data: withChildren(startPage) }));
  platform.get('/api/app/link-pages/:app/page/:id', request => ({
    data: withChildren(linkPages.find(({ id }) => id === request.number('id'))),
  }));

  platform.post('/api/user/adddevice', request => {
    // The id must be the caller's own, otherwise a user could register a device in another's name.
    const user_id = requireOwnId(request, 'user_id');
    const device_id = request.text('device_id', '');
    const type = request.text('type');
    // Earlier entries with this device id are dropped whoever they belonged to, so a device stays
    // registered for the last user who signed it up.
    const others = platform.state.devices.filter(device => device.device_id !== device_id);
    platform.state.devices = [...others, { user_id, device_id, type, app_id: request.number('app_id') }];
  });

  // The paths of these two pages are repeated in homeContent.ts, where tiles, banners and link
  // pages refer to them. Change both places together.
  platform.get('/pages/town-news', { auth: false }, () => page('Town news', news));
  platform.get('/pages/opening-hours', { auth: false }, () => page('Opening hours', openingHours));
};

/**
 * The result follows the order of the ids, not that of the tiles. An id without a tile adds
 * nothing, because flatMap flattens the empty array away.
 */
const tilesWith = (ids: number[]): NavigationItem[] =>
  ids.flatMap(id => tiles.find(tile => tile.id === id) ?? []);

const groupOf = ({ homeScreens }: PlatformState, user: Account) =>
  homeScreens.chosen.get(user.id) ?? everyday;

const ownTilesOf = ({ homeScreens }: PlatformState, user: Account) => homeScreens.own.get(user.id) ?? [];

/** The tiles of the user's home screen. "Switch" is always there, so that users can leave it. */
function homeTilesOf(state: PlatformState, user: Account): NavigationItem[] {
  const group = groupOf(state, user);
  const isNamibian = user.app_country?.id === namibia.id;
  // The own group has no tiles in its record, so they are read from the user's entry in the state.
  const chosen = group.id === OWN_GROUP ? ownTilesOf(state, user) : group.tiles;
  // The Set keeps the first place of a repeated id: a "Switch" that is already in the group stays
  // where it is, otherwise it comes last. Numbering follows the filter so that no gaps remain.
  // Outside Namibia the everyday group loses Water and DStv, and Parking moves from 16 to 14.
  return tilesWith([...new Set([...chosen, tileId('Switch')])])
    .filter(({ value }) => isNamibian || !namibian.includes(value))
    .map((tile, index) => ({ ...tile, order: index + 1 }));
}

function navigationOf(state: PlatformState, user: Account): NavigationResponse {
  const group = groupOf(state, user);
  const market = user.app_country;
  // Name and picture come from the business of the chosen group, so changing the group changes
  // them too. A user without a country gets id 0 and an empty name below.
  const business = businessOf(state, group.business_id);
  return {
    navigation: { data: homeTilesOf(state, user) },
    banners,
    additional: {
      business_id: group.business_id,
      business_name: business.name,
      business_image: business.image_name ?? undefined,
    },
    accent_color: group.accent_color,
    background: group.background ? { value: group.background } : null,
    user: {
      app_country_id: market?.id ?? 0,
      app_country_name: market?.name ?? '',
      app_country_image: market?.image_name,
      premium_member: user.premium_member,
      has_security_pin: state.securityPins.has(user.id) ? 1 : 0,
    },
    version: { outdated: state.homeScreens.outdated },
  };
}

/**
 * The array test must come first, as the later ones need a length. Comparing the sizes finds
 * duplicates: [301, 301] makes a Set of one. The last test uses ===, so the text "301" is refused,
 * which is what entitles the function to promise number[].
 */
const isChoice = (ids: unknown): ids is number[] =>
  Array.isArray(ids) &&
  ids.length > 0 &&
  ids.length <= MOST_OWN_TILES &&
  new Set(ids).size === ids.length &&
  ids.every(id => tiles.some(tile => tile.id === id));

function withChildren(linkPage?: LinkPage): LinkPage {
  // Both link page routes rely on this check: find gives undefined for an unknown id, which ends
  // here as a 404.
  if (!linkPage) throw refuse(404, 'There is no such page.');
  // Top pages have 0 as parent, not the start page's id of 700, hence the special case. Page 701
  // returns 711 and 712 as children; a page with none, such as 704, gets an empty list.
  const above = linkPage === startPage ? 0 : linkPage.id;
  return { ...linkPage, children: linkPages.filter(({ parent_id }) => parent_id === above) };
}

const news = html`
  <article><b>Market day on Saturday</b><br>Fresh vegetables, crafts and music from 8:00 at the old station.</article>
  <article><b>Water is back in the northern suburbs</b><br>The main pipe was mended last night.</article>
  <article><b>New bus line 7</b><br>From the university to the harbour, every twenty minutes.</article>`;

const openingHours = html`
  <p>Monday to Friday from 8:00 to 18:00, Saturday from 8:00 to 13:00.</p>
  <h2>Public holidays</h2>
  <p>Closed. The emergency desk answers day and night.</p>`;
