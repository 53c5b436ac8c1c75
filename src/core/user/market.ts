import { AppConfig } from '../platform/config';
import type { AppState } from './app';

type User = Pick<AppState, 'userAccountStatus' | 'account'>;

/** The market that was last loaded with the home screen, else that of the account. */
const marketName = ({ userAccountStatus, account }: User): string =>
  userAccountStatus?.app_country_name || account?.app_country?.name || '';

/** Several features aren't offered in Mauritius: `isInMauritius(useApp())`. */
export const isInMauritius = (user: User): boolean => marketName(user).includes(AppConfig.MAU);
export const isInNamibia = (user: User): boolean => marketName(user).includes(AppConfig.NA);
