import type { Token } from '#/core/api';
import { app, appFunctions } from '#/core/app';
import { AppConfig } from '#/core/config';
import type { Dispatch } from '#/core/operation';
import { isOn, sameId } from '#/core/read';
import { storage } from '#/core/storage';
import { reloadAccount } from '#/features/accounts';
import type { NavigationResponse } from './records';
import { fetchLoyaltiesTieredPrimary, getDynamicNavigation, getQuerlsBalance } from './slices/home';

/** The business whose home the user sees. */
export const homeBusiness = (): number => app.get().navigationInfo?.business_id ?? AppConfig.APP_ID;

/** Puts whose home it is and what the user may do into the app context, where all else reads it. */
async function keep({ additional, accent_color, user }: NavigationResponse) {
  const navigationInfo = additional !== undefined && { ...additional, accent_color };
  if (navigationInfo) appFunctions.updateNavigationInfo(navigationInfo);
  if (user) appFunctions.updateUserAccountStatus(user);
  // The device's copies serve the next start.
  await Promise.all([
    navigationInfo && storage.write('navigationInfo', navigationInfo),
    user && storage.write('userAccountStatus', user),
  ]);
}

/** All that the home screen shows but the balance. Call it again after each change of the user's home. */
export const loadNavigation = (token: Token) => async (dispatch: Dispatch) => {
  const outcome = await dispatch(getDynamicNavigation(token));
  if (outcome.kind !== 'ok') return;
  await keep(outcome.data);
  const { userAccountStatus, account } = app.get();
  // The account holds the market's currency and the membership, which may have changed on another device as well.
  const isUpToDate =
    !userAccountStatus ||
    (sameId(userAccountStatus.app_country_id, account?.app_country?.id) &&
      isOn(userAccountStatus.premium_member) === isOn(account?.premium_member));
  if (!isUpToDate) await dispatch(reloadAccount(token));
  dispatch(readProgress);
};

/** For whoever shows these, each read once for all of them. */
export const readBalance = (dispatch: Dispatch) => dispatch(getQuerlsBalance(app.get().token));
export const readNavigation = (dispatch: Dispatch) => dispatch(loadNavigation(app.get().token));
export const readProgress = (dispatch: Dispatch) =>
  dispatch(fetchLoyaltiesTieredPrimary(homeBusiness(), app.get().token));

export const loadHome = (token: Token) => (dispatch: Dispatch) => {
  dispatch(getQuerlsBalance(token));
  dispatch(loadNavigation(token));
};
