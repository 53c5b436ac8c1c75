import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { getMerchantList, handleSetSearchResult, searchMerchantList } from './pay';

const answers: object[] = [];
const asked: (string | null)[] = [];

beforeEach(() => {
  answers.length = 0;
  asked.length = 0;
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(new URL(url).searchParams.get('search'));
    return Response.json(answers.shift());
  });
});

const no = { success: false, message: 'Not now' };
const page = (name: string, next_page_url: string | null) => ({
  success: true,
  data: { data: [{ business_id: 1, name }], next_page_url },
});

test('a page that fails to load keeps the earlier rows and the page number', async () => {
  const { dispatch, getState } = configureStore();
  answers.push(no, page('Bakery', '/next'), no, page('Butchery', null));

  await dispatch(getMerchantList(7, '', 1, null));
  expect(getState().pay).toMatchObject({ merchantListError: 'Not now', getMoreMerchantError: null });

  await dispatch(getMerchantList(7, '', 1, null));
  await dispatch(getMerchantList(7, '', 2, null));
  expect(getState().pay).toMatchObject({
    merchantList: [{ name: 'Bakery' }],
    merchantListError: null,
    isGetMoreMerchantLoading: false,
    getMoreMerchantError: 'Not now',
    currentPage: 2,
    nextPageUrl: '/next',
  });

  await dispatch(getMerchantList(7, '', 2, null));
  expect(getState().pay).toMatchObject({
    merchantList: [{ name: 'Bakery' }, { name: 'Butchery' }],
    getMoreMerchantError: null,
    currentPage: 2,
    nextPageUrl: null,
  });
  expect(asked).toEqual([null, null, null, null]);
});

test('the search has its own list, which can be cleared', async () => {
  const { dispatch, getState } = configureStore();
  answers.push(page('Bakery', '/next'));
  await dispatch(searchMerchantList('bak', 1, null));
  expect(getState().pay).toMatchObject({
    merchantList: [],
    currentPage: 1,
    searchMerchantResult: [{ name: 'Bakery' }],
    searchCurrentPage: 2,
    searchNextPageUrl: '/next',
  });
  dispatch(handleSetSearchResult([]));
  expect(getState().pay).toMatchObject({ searchMerchantResult: [], isSearchMerchantListLoading: false });
  expect(asked).toEqual(['bak']);
});
