import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { sameId } from '#/core/platform/read';
import type { ApiResponse, AppCountry } from '#/core/platform/records';
import { getAccount } from '../account';
import { showBlockingFailure } from '../requests/application';

export const getAppAvailableCountry = defineOperation({
  type: 'GET_APP_AVAILABLE_COUNTRY',
  request: (token: Token) => api.get(path`/api/app/countries`, token),
  pick: (body: { data: AppCountry[] }) => wholeList(body.data).rows,
  notice: showBlockingFailure,
  emptyText: 'There was an error when getting list of countries',
  unauthorized: 'refuse',
});

/** Switches the user to another market within one of the platform's applications. */
export const switchAppCountry = defineOperation({
  type: 'SWITCH_APP_SELECTED_COUNTRY',
  request: (app: number, market: number, token: Token) =>
    api.post(path`/api/app/${app}/navigation/user/country/${market}`, token),
  pick: (body: ApiResponse) => body,
  isDone: (_app, market, token) => async () => {
    const account = await getAccount.ask(token);
    return account.kind === 'ok' && sameId(account.data.app_country?.id, market);
  },
  notice: 'alert',
  emptyText: 'There was an error when sending your request',
  changes: ['home'],
  unauthorized: 'refuse',
});

export const ChooseCountryReducer = defineSlice()
  .follow(getAppAvailableCountry, {
    loading: 'isGetAppAvailableCountryLoading',
    error: 'appAvailableCountryError',
    result: 'appAvailableCountry',
    startsEmpty: true,
  })
  .follow(switchAppCountry, {
    loading: 'isSwitchAppSelectedCountryLoading',
    error: 'switchAppSelectedCountryError',
    result: 'switchAppSelectedCountrySuccess',
    startsEmpty: true,
  });
