import { type Action, defineOperation } from '#/core/data/operation';
import { trackedPage, wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { isOn, listOf, numberOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import type { MerchantDetail, ParkingLocation, ParkingTicket } from '../records';
import { readMerchant } from './readMerchant';

type BusinessId = number | string;
type MerchantPage = { data: Paginator<MerchantDetail> };

const merchants = path`/api/app/merchant/v3/list`;

function readMerchants({ data }: MerchantPage, page: number) {
  const found = trackedPage(data, page);
  return { ...found, rows: found.rows.map(readMerchant) };
}

export const setMerchantCurrentPage = (page: number): Action => ({
  type: 'SET_MERCHANT_CURRENT_PAGE',
  payload: page,
});

export const getMerchantList = defineOperation({
  type: 'GET_MERCHANT_LIST',
  request: (businessId: BusinessId, search: string, page: number, token: Token) =>
    api.get(merchants, token, { app_id: businessId, search: search || null, page }),
  pick: (body: MerchantPage, _businessId, _search, page) => readMerchants(body, page),
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_NEXT_MERCHANT_PAGE_URL', payload: nextPageUrl },
    setMerchantCurrentPage(currentPage),
  ],
  more: (_businessId, _search, page) => page > 1,
});

export const setSearchMerchantCurrentPage = (page: number): Action => ({
  type: 'SEARCH_MERCHANT_CURRENT_PAGE',
  payload: page,
});

/** Finds merchants of every business. */
export const searchMerchantList = defineOperation({
  type: 'SEARCH_MERCHANT_LIST',
  request: (search: string, page: number, token: Token) =>
    api.get(merchants, token, { app_id: AppConfig.APP_ID, search, page }),
  pick: (body: MerchantPage, _search, page) => readMerchants(body, page),
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SEARCH_NEXT_MERCHANT_PAGE_URL', payload: nextPageUrl },
    setSearchMerchantCurrentPage(currentPage),
  ],
  more: (_search, page) => page > 1,
});

/** Replaces the search results; an empty list ends the search. */
export const handleSetSearchResult = (rows: MerchantDetail[]): Action => ({
  type: searchMerchantList.types.success,
  payload: wholeList(rows),
});

export const getParkingLocations = defineOperation({
  type: 'GET_PARKING_LOCATIONS',
  request: (businessId: BusinessId, token: Token) =>
    api.get(path`/api/parking/list`, token, { app_id: businessId }),
  pick: (body: { data: ParkingLocation[] }) => wholeList(body.data),
  emptyText: 'There was an error when parking locations',
});

/** Looks up a ticket and the amount due for it at this moment. */
export const getParkingTicket = defineOperation({
  type: 'GET_PARKING_TICKET',
  request: (token: Token, locationGuid: string, ticketNumber: string) =>
    api.get(path`/api/parking/ticket/${locationGuid}`, token, { id: ticketNumber }),
  pick: ({ data, checkout }: ParkingTicket): ParkingTicket => {
    // A ticket that is already paid may have no amount.
    if (isOn(data.paid)) return { data, checkout: listOf(checkout) };
    // Throws if the amount is missing.
    numberOf(data.amount);
    return { data, checkout: readCart(checkout) };
  },
  emptyText: 'There was an error when parking ticket',
});

export const PayReducer = defineSlice({
  /** The page to load next, if `nextPageUrl` isn't null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
  searchCurrentPage: 1,
  searchNextPageUrl: null as string | null,
})
  .follow(getParkingLocations, {
    loading: 'isGetParkingLocationsLoading',
    error: 'getParkingLocationsError',
    rows: 'parkingLocations',
  })
  .follow(getParkingTicket, {
    loading: 'isGetParkingTicketLoading',
    error: 'getParkingTicketError',
    result: 'parkingTicket',
  })
  .follow(getMerchantList, {
    loading: 'isGetMerchantListLoading',
    moreLoading: 'isGetMoreMerchantLoading',
    error: 'merchantListError',
    moreError: 'getMoreMerchantError',
    rows: 'merchantList',
  })
  .on('SET_MERCHANT_CURRENT_PAGE', currentPage => ({ currentPage }))
  .on('SET_NEXT_MERCHANT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .follow(searchMerchantList, {
    loading: 'isSearchMerchantListLoading',
    moreLoading: 'isSearchMoreMerchantLoading',
    error: 'searchMerchantResultError',
    moreError: 'searchMoreMerchantError',
    rows: 'searchMerchantResult',
  })
  .on('SEARCH_MERCHANT_CURRENT_PAGE', searchCurrentPage => ({ searchCurrentPage }))
  .on('SEARCH_NEXT_MERCHANT_PAGE_URL', searchNextPageUrl => ({ searchNextPageUrl }));
