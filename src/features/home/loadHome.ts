import type { Dispatch } from '#/core/data/operation';
import type { Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { sameId } from '#/core/platform/read';
import type { Account, UserAccountStatus } from '#/core/platform/records';
import { storage } from '#/core/storage/storage';
import { app, appFunctions } from '#/core/user/app';
import { isPremiumAccount, isPremiumStatus } from '#/core/user/membership';
import { keepAccount } from '#/core/user/session';
import { withTimeout } from '#/core/withTimeout';
import { getQuerlsBalance, reloadAccount } from '#/features/accounts';
import type { NavigationResponse } from './records';
import { fetchLoyaltiesTieredPrimary, getDynamicNavigation } from './slices/home';

/** The business whose home screen is shown. */
export const homeBusiness = (): number => app.get().navigationInfo?.business_id ?? AppConfig.APP_ID;

/** Stores the business of the home screen and the user's account status in the app context. */
async function storeNavigation({ additional, accent_color, user }: NavigationResponse) {
  const navigationInfo = additional !== undefined && { ...additional, accent_color };
  if (navigationInfo) appFunctions.updateNavigationInfo(navigationInfo);
  if (user) appFunctions.updateUserAccountStatus(user);
  // The copies on the device are for the next start.
  await Promise.all([
    navigationInfo && storage.write('navigationInfo', navigationInfo),
    user && storage.write('userAccountStatus', user),
  ]);
}

/** Fields that the status lacks count as equal. */
const isInMarket = ({ app_country }: Account, { app_country_id }: UserAccountStatus) =>
  (app_country_id ?? null) === null ||
  (sameId(app_country?.id, app_country_id) && Boolean(app_country?.currency_symbol));
const hasMembership = (account: Account, status: UserAccountStatus) =>
  (status.premium_member ?? null) === null || isPremiumAccount(account) === isPremiumStatus(status);

const agree = (account: Account, status: UserAccountStatus) =>
  isInMarket(account, status) && hasMembership(account, status);

/** Changes the account if the status shows another country or membership. False if there was no need. */
async function adoptStatus(token: Token): Promise<boolean> {
  const { userAccountStatus: status, account, token: currentToken } = app.get();
  if (!status || !account || currentToken !== token || agree(account, status)) return false;
  // The status lacks the currency symbol, and no symbol is better than a wrong one.
  const market = {
    id: status.app_country_id,
    name: status.app_country_name,
    image_name: status.app_country_image,
    selectable: 1,
    currency_symbol: '',
  };
  await keepAccount({
    ...account,
    ...(!isInMarket(account, status) && { app_country: market }),
    ...(!hasMembership(account, status) && { premium_member: isPremiumStatus(status) ? 1 : 0 }),
  });
  return true;
}

/** Updates the account if its country or membership has changed, perhaps on another device. */
const followStatus = (token: Token) => async (dispatch: Dispatch) => {
  // Adopt the status first, so that prices never show the currency of the previous country.
  if (!(await adoptStatus(token))) return;
  // `withTimeout` only stops waiting: a slow request still updates the account later.
  await withTimeout(dispatch(reloadAccount(token)));
  // The platform may still send the old account.
  await adoptStatus(token);
};

/** Loads everything on the home screen except the balance. Resolves with false if it fails. */
export const loadNavigation =
  (token: Token) =>
  async (dispatch: Dispatch): Promise<boolean> => {
    const outcome = await dispatch(getDynamicNavigation(token));
    if (outcome.kind !== 'ok') return false;
    await storeNavigation(outcome.data);
    await dispatch(followStatus(token));
    dispatch(readProgress);
    return true;
  };

/** For `useReloadOnChange`: components that pass the same function share one request. */
export const readNavigation = (dispatch: Dispatch) => dispatch(loadNavigation(app.get().token));
export const readProgress = (dispatch: Dispatch) =>
  dispatch(fetchLoyaltiesTieredPrimary(homeBusiness(), app.get().token));

export const loadHome = (token: Token) => (dispatch: Dispatch) => {
  dispatch(getQuerlsBalance(token));
  dispatch(loadNavigation(token));
};
