import { defineOperation, isStatusOk } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { crashReporter } from '#/core/notices/crashReporter';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';

// The store imports this file at the start of the application.
crashReporter.start();

export const setLoadingStatus = (status: boolean) => ({
  type: 'SET_SPLASH_LOADING_STATUS',
  payload: status,
});

export const getBusinessUpdate = defineOperation({
  type: 'GET_BUSINESS_UPDATE',
  types: { success: 'SET_BUSINESS_UPDATE', error: 'SET_BUSINESS_UPDATE_ERROR' },
  request: (businessId: number, token: Token) =>
    api.get(path`/api/workvelmo/getbusiness/${businessId}`, token),
  accept: isStatusOk,
  pick: (body: { data: object }) => body.data,
  notice: 'none',
  unauthorized: 'refuse',
});

export const SplashReducer = defineSlice({
  loadingStatus: false,
  businessUpdate: null as object | null,
  businessUpdateError: null as boolean | null,
})
  .on('SET_SPLASH_LOADING_STATUS', loadingStatus => ({ loadingStatus }))
  .on('SET_BUSINESS_UPDATE', businessUpdate => ({ businessUpdate }))
  .on('SET_BUSINESS_UPDATE_ERROR', () => ({ businessUpdateError: true }));
