import { api, type Token } from '#/core/api';
import { crashReporter } from '#/core/crashReporter';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { createReducer } from '#/core/reducer';

crashReporter.start();

interface SplashState {
  loadingStatus: boolean;
  businessUpdate: object | null;
  businessUpdateError: boolean | null;
}

const initial: SplashState = { loadingStatus: false, businessUpdate: null, businessUpdateError: null };

export const setLoadingStatus = (status: boolean) => ({
  type: 'SET_SPLASH_LOADING_STATUS',
  payload: status,
});

export const getBusinessUpdate = defineOperation({
  type: 'GET_BUSINESS_UPDATE',
  types: { success: 'SET_BUSINESS_UPDATE', error: 'SET_BUSINESS_UPDATE_ERROR' },
  request: (businessId: number, token: Token) =>
    api.get(path`/api/workvelmo/getbusiness/${businessId}`, token),
  accept: ({ status }) => status === 200,
  pick: (body: { data: object }) => body.data,
  notice: 'none',
  unauthorized: 'refuse',
});

export const SplashReducer = createReducer(initial, {
  SET_SPLASH_LOADING_STATUS: (state, loadingStatus: boolean) => ({ ...state, loadingStatus }),
  SET_BUSINESS_UPDATE: (state, businessUpdate: object) => ({ ...state, businessUpdate }),
  SET_BUSINESS_UPDATE_ERROR: state => ({ ...state, businessUpdateError: true }),
});
