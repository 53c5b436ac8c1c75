import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { countedPage, wholeList } from '#/core/page';
import { path } from '#/core/path';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { MerchantDetail, ParkingLocation, ParkingTicket } from '../records';

interface PayState {
  merchantList: MerchantDetail[];
  searchMerchantResult: MerchantDetail[];
  parkingLocations: ParkingLocation[];
}

const initial: PayState = {
  merchantList: [],
  searchMerchantResult: [],
  parkingLocations: [],
};

type BusinessId = number | string;
type MerchantPage = { data: Paginator<MerchantDetail> };

const merchants = path`/api/app/merchant/v3/list`;

export const getMerchantList = defineOperation({
  type: 'GET_MERCHANT_LIST',
  request: (businessId: BusinessId, page: number, token: Token) =>
    api.get(merchants, token, { app_id: businessId, page }),
  pick: (body: MerchantPage, _businessId, page) => countedPage(body.data, page),
  newest: () => 'list',
  more: (_businessId, page) => page > 1,
});

/** Finds merchants of every business. */
export const searchMerchantList = defineOperation({
  type: 'SEARCH_MERCHANT_LIST',
  request: (search: string, page: number, token: Token) =>
    api.get(merchants, token, { app_id: AppConfig.APP_ID, search, page }),
  pick: (body: MerchantPage, _search, page) => countedPage(body.data, page),
  newest: () => 'search',
  more: (_search, page) => page > 1,
});

export const getParkingLocations = defineOperation({
  type: 'GET_PARKING_LOCATIONS',
  request: (businessId: BusinessId, token: Token) =>
    api.get(path`/api/parking/list`, token, { app_id: businessId }),
  pick: (body: { data: ParkingLocation[] }) => wholeList(body.data),
  newest: () => 'locations',
  emptyText: 'There was an error when parking locations',
});

/** What is due for a ticket right now. */
export const getParkingTicket = defineOperation({
  type: 'GET_PARKING_TICKET',
  request: (token: Token, locationGuid: string, ticketNumber: string) =>
    api.get(path`/api/parking/ticket/${locationGuid}`, token, { id: ticketNumber }),
  pick: (ticket: ParkingTicket) => ticket,
  emptyText: 'There was an error when parking ticket',
});

const fields = asyncFields<PayState>();

export const PayReducer = createReducer(initial, {
  ...fields(getMerchantList, { rows: 'merchantList' }),
  ...fields(searchMerchantList, { rows: 'searchMerchantResult' }),
  ...fields(getParkingLocations, { rows: 'parkingLocations' }),
});
