import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { getQuerlsBalance } from '#/features/accounts';
import { getNavigationGroup } from './editHomeScreen';
import { getGridListData } from './gridListPage';
import { getDynamicNavigation } from './home';

let answer: object;
beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json(answer));
});

test('loading the home fills each part of the store, and a failed reload empties the parts but keeps the last response', async () => {
  const { dispatch, getState } = configureStore();
  const tiles = [{ id: 7 }, { id: 3, order: 3 }, { id: 1, order: 1 }, { id: 2, order: 2 }];
  const user = { app_country_name: 'Namibia' };
  const additional = { business_id: 50 };
  answer = { success: true, data: { navigation: { data: tiles }, banners: [{}], additional, user } };
  await dispatch(getDynamicNavigation(null));
  const { navigationData, ...home } = getState().home;
  const inOrder = [1, 2, 3, 7].map(id => expect.objectContaining({ id }));
  expect(navigationData?.navigation.data).toEqual(inOrder);
  expect(home).toMatchObject({
    dynamicNavigation: inOrder,
    dynamicBanner: [{}],
    navigationInfo: additional,
    userAccountStatus: user,
  });

  answer = { success: false, message: 'Not now' };
  await dispatch(getDynamicNavigation(null));
  expect(getState().home).toMatchObject({
    navigationData,
    userAccountStatus: user,
    dynamicNavigation: [],
    dynamicBanner: [],
    navigationInfo: undefined,
    dynamicNavigationError: 'Not now',
  });
});

test('one request for the balance updates every slice that stores it', async () => {
  const { dispatch, getState } = configureStore();
  answer = { success: true, data: { balance: '12.5' } };
  await dispatch(getQuerlsBalance(null));
  const { home, menu } = getState();
  expect([home.querlsBalance, menu.querlsBalance]).toEqual([12.5, 12.5]);
});

test('the next page is stored, and errors of the first page are kept apart from errors of later pages', async () => {
  const { dispatch, getState } = configureStore();
  const load = async (page: number, next_page_url?: string) => {
    answer = next_page_url
      ? { success: true, data: { available: { data: [{ id: page }], next_page_url } } }
      : { success: false, message: `No page ${page}` };
    await dispatch(getNavigationGroup('', page, null));
    return getState().editHomeScreen;
  };
  expect(await load(1, '/2')).toMatchObject({ navGroupCurrentPage: 2, navGroupNextPageUrl: '/2' });
  const isMissing = { moreNavigationGroupError: 'No page 2', navigationGroupError: null };
  expect(await load(2)).toMatchObject({ ...isMissing, navigationGroup: [{ id: 1 }], navGroupCurrentPage: 2 });
  const hasFailed = { moreNavigationGroupError: null, navigationGroupError: 'No page 1' };
  expect(await load(1)).toMatchObject({ ...hasFailed, isGetNavigationGroupLoading: false });
});

test('items that are loaded later are appended to the list of their own page', async () => {
  const { dispatch, getState } = configureStore();
  const load = (pageId: number, page: number, name: string) => {
    answer = { success: true, data: { navigation: { data: [{ name }] } } };
    return dispatch(getGridListData(pageId, page, null));
  };
  await load(1, 1, 'a');
  await load(2, 1, 'b');
  await load(1, 2, 'c');
  expect(getState().gridListPage.gridListData).toEqual({
    1: [{ name: 'a' }, { name: 'c' }],
    2: [{ name: 'b' }],
  });
});
