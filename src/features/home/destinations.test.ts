import { describe, expect, test } from 'vitest';
import { bannerDestination, itemDestination, linkDestination, optionDestination } from './destinations';
import type { NavigationBanner, NavigationItem } from './records';

const HOME = 2100;
const item = (fields: Partial<NavigationItem>): NavigationItem => ({
  id: 1,
  name: 'Tile',
  type: 'APP-PAGE',
  ...fields,
});
const banner = (fields: Partial<NavigationBanner>): NavigationBanner => ({
  file_type: 'IMAGE',
  file_url: 'places-a',
  name: 'Banner',
  type: 'APP_PAGE',
  ...fields,
});

const scene = (key: string, params?: object) => ({ to: 'scene', key, params });

describe('a tile', () => {
  test.each<[Partial<NavigationItem>, object | undefined]>([
    [{ value: 'vouchers', value_id: '12' }, scene('vouchers', { app_id_value: 12 })],
    [{ value: 'vouchers', value_id: 'all' }, scene('vouchers', { app_id_value: undefined })],
    // 46 is the platform's own app. For some destinations it means "all businesses".
    [{ value: 'brochures', value_id: '46' }, scene('brochures', { app_id_value: undefined })],
    [{ value: 'brochures', value_id: '12' }, scene('brochures', { app_id_value: 12 })],
    [
      { value: 'shop', value_id: '46' },
      { to: 'chooser', chooser: 'shop', appId: 46 },
    ],
    [
      { value: 'yelloPages', value_id: '46' },
      { to: 'chooser', chooser: 'travel', appId: undefined },
    ],
    [{ value: 'singleShop', type_value_id: '7' }, scene('shopProduct', { selectedBusinessId: '7' })],
    [{ value: 'tieredLoyalty' }, scene('CampaignLoyalty', { app_id: HOME })],
    [{ value: 'swicth' }, scene('editHomeScreen')],
    [
      { value: 'parking', value_id: '9' },
      { to: 'tab', tab: 4, appId: 9, position: 2 },
    ],
    [{ value: 'transactionhistory' }, { to: 'tab', tab: 3, position: 4 }],
    // The inbox badge counts the notifications of all businesses, so the list isn't filtered.
    [
      { value: 'notifications', value_id: '12' },
      { to: 'tab', tab: 2, position: 1 },
    ],
    [{ type: 'WEBVIEW-PAGE', value: 'https://a.na' }, scene('web', { title: 'Tile', url: 'https://a.na' })],
    [
      { type: 'EXTERNAL', value: 'tel:061' },
      { to: 'external', url: 'tel:061' },
    ],
    [{ value: 'unheardOf' }, undefined],
    [{ value: 'constructor' }, undefined],
    [{ type: 'APP_PAGE' as never, value: 'vouchers' }, undefined],
  ])('with %o opens the right destination', (fields, destination) => {
    expect(itemDestination(item(fields), HOME)).toEqual(destination);
  });

  test('that opens a chat with a business passes on its id, name and picture', () => {
    const tile = item({
      name: 'ASK ED',
      value: 'askBusiness',
      value_id: '21',
      image_url: 'https://a.na/logo',
    });
    expect(itemDestination(tile, HOME)).toEqual({
      to: 'askBusiness',
      business: { id: 21, name: 'ED', picture: 'https://a.na/logo' },
    });
  });
});

test("a banner uses its own names for the types, and its loyalty page isn't limited to one business", () => {
  expect(bannerDestination(banner({ type_value: 'loyalty', value_id: '12' }), HOME)).toEqual(
    scene('loyalty', { app_id_value: undefined }),
  );
  expect(bannerDestination(banner({ type: 'WEB_VIEW', type_value: 'https://a.na' }), HOME)).toEqual(
    scene('web', { title: 'Banner', url: 'https://a.na' }),
  );
  expect(bannerDestination(banner({ type: 'GRID-PAGE' as never }), HOME)).toBeUndefined();
  expect(bannerDestination(banner({ type: null }), HOME)).toBeUndefined();
});

test('some items show all businesses on a grid or list page, but only one on the home screen', () => {
  const onPage = (value: string) => itemDestination(item({ value, value_id: '12' }), HOME, 'page');
  expect(onPage('shopEats')).toEqual(
    scene('shop', { app_id_value: undefined, selectedShopMainMenu: 'EATS' }),
  );
  expect(onPage('merchants')).toEqual({ to: 'tab', tab: 4, appId: 12, position: 1 });
  expect(onPage('pay')).toEqual({ to: 'tab', tab: 4, position: 0 });
  expect(onPage('carevia')).toEqual(scene('careviaHome'));
});

test.each([
  [{ bidQuote: true, value_id: '46' }, scene('quoteBidVelmo', { app_id_value: undefined })],
  [{ vouchers: true, value_id: '46' }, scene('vouchers', { app_id_value: 46 })],
  [{ singleshop: true, value_id: 'a/../b' }, scene('shopProduct', { selectedBusinessId: 'a/../b' })],
  [
    { qrscanner: true, value_id: '9' },
    { to: 'tab', tab: 4, position: 0 },
  ],
  [{ switchPage: true }, scene('editHomeScreen')],
  [
    { buy: true, wallet: true },
    { to: 'tab', tab: 3 },
  ],
  [{}, undefined],
] as const)('a link with %o opens the right destination', (params, destination) => {
  expect(linkDestination(params)).toEqual(destination);
});

test("a chooser's option opens the page of the business that the chooser was opened for", () => {
  expect(optionDestination('marketplaceCar', 12)).toEqual(
    scene('marketPlace', { app_id_value: 12, selectedMarketplaceType: 3 }),
  );
});
