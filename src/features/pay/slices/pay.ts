import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { type Action, defineOperation } from '#/core/operation';
import { trackedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import { isOn, listOf, numberOf } from '#/core/read';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import { readCart } from '#/features/checkout/slices/readCart';
import type { MerchantDetail, ParkingLocation, ParkingTicket } from '../records';
import { readMerchant } from './readMerchant';

interface PayState {
  isGetParkingLocationsLoading: boolean;
  parkingLocations: ParkingLocation[];
  getParkingLocationsError: string | null;
  isGetParkingTicketLoading: boolean;
  parkingTicket: ParkingTicket | null;
  getParkingTicketError: string | null;
  isGetMerchantListLoading: boolean;
  merchantList: MerchantDetail[];
  merchantListError: string | null;
  isGetMoreMerchantLoading: boolean;
  getMoreMerchantError: string | null;
  /** The page to ask for next, if there is an address for it. */
  currentPage: number;
  nextPageUrl: string | null;
  isSearchMerchantListLoading: boolean;
  searchMerchantResult: MerchantDetail[];
  searchMerchantResultError: string | null;
  isSearchMoreMerchantLoading: boolean;
  searchMoreMerchantError: string | null;
  searchCurrentPage: number;
  searchNextPageUrl: string | null;
}

const initial: PayState = {
  isGetParkingLocationsLoading: false,
  parkingLocations: [],
  getParkingLocationsError: null,
  isGetParkingTicketLoading: false,
  parkingTicket: null,
  getParkingTicketError: null,
  isGetMerchantListLoading: false,
  merchantList: [],
  merchantListError: null,
  isGetMoreMerchantLoading: false,
  getMoreMerchantError: null,
  currentPage: 1,
  nextPageUrl: null,
  isSearchMerchantListLoading: false,
  searchMerchantResult: [],
  searchMerchantResultError: null,
  isSearchMoreMerchantLoading: false,
  searchMoreMerchantError: null,
  searchCurrentPage: 1,
  searchNextPageUrl: null,
};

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
  also: ({ currentPage, nextPageUrl }) => [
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
  also: ({ currentPage, nextPageUrl }) => [
    { type: 'SEARCH_NEXT_MERCHANT_PAGE_URL', payload: nextPageUrl },
    setSearchMerchantCurrentPage(currentPage),
  ],
  more: (_search, page) => page > 1,
});

/** Puts rows in the place of what was found; none at all end the search. */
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

/** What is due for a ticket right now. */
export const getParkingTicket = defineOperation({
  type: 'GET_PARKING_TICKET',
  request: (token: Token, locationGuid: string, ticketNumber: string) =>
    api.get(path`/api/parking/ticket/${locationGuid}`, token, { id: ticketNumber }),
  pick: ({ data, checkout }: ParkingTicket): ParkingTicket => {
    numberOf(data.amount);
    return { data, checkout: isOn(data.paid) ? listOf(checkout) : readCart(checkout) };
  },
  emptyText: 'There was an error when parking ticket',
});

const fields = asyncFields<PayState>();

export const PayReducer = createReducer(initial, {
  ...fields(getParkingLocations, {
    loading: 'isGetParkingLocationsLoading',
    error: 'getParkingLocationsError',
    rows: 'parkingLocations',
  }),
  ...fields(getParkingTicket, {
    loading: 'isGetParkingTicketLoading',
    error: 'getParkingTicketError',
    result: 'parkingTicket',
  }),

  ...fields(getMerchantList, {
    loading: 'isGetMerchantListLoading',
    moreLoading: 'isGetMoreMerchantLoading',
    error: 'getMoreMerchantError',
    rows: 'merchantList',
    start: { merchantListError: null },
  }),
  // A first page fails apart from the later ones.
  [getMerchantList.types.error]: (state, merchantListError) => ({
    ...state,
    isGetMerchantListLoading: false,
    merchantListError,
  }),
  SET_MERCHANT_CURRENT_PAGE: (state, currentPage) => ({ ...state, currentPage }),
  SET_NEXT_MERCHANT_PAGE_URL: (state, nextPageUrl) => ({ ...state, nextPageUrl }),

  ...fields(searchMerchantList, {
    loading: 'isSearchMerchantListLoading',
    moreLoading: 'isSearchMoreMerchantLoading',
    error: 'searchMoreMerchantError',
    rows: 'searchMerchantResult',
    start: { searchMerchantResultError: null },
  }),
  [searchMerchantList.types.error]: (state, searchMerchantResultError) => ({
    ...state,
    isSearchMerchantListLoading: false,
    searchMerchantResultError,
  }),
  SEARCH_MERCHANT_CURRENT_PAGE: (state, searchCurrentPage) => ({ ...state, searchCurrentPage }),
  SEARCH_NEXT_MERCHANT_PAGE_URL: (state, searchNextPageUrl) => ({
    ...state,
    searchNextPageUrl,
  }),
});
