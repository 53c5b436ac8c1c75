import { app } from '#/core/app';
import { pictureUrl } from '#/core/cdnUrl';
import { AppConfig } from '#/core/config';
import { fetchPictures } from '#/device/pictures';
import { getQuerlsBalance } from '#/features/accounts/requests/balance';
import { fetchLoyaltiesTieredPrimary, getDynamicNavigation } from '#/features/home/slices/home';

/** More than a phone shows at once would only hold up the others. */
const TILES_IN_VIEW = 12;

/**
 * Asks for what the home screen will show, answers and pictures, while the splash is still seen. Home takes the
 * good answers; what failed it asks for itself, and tells.
 */
export async function askAhead(): Promise<void> {
  const { token, account, isConnected } = app.get();
  if (!token || !isConnected) return;
  getQuerlsBalance.ahead(token);
  const outcome = await getDynamicNavigation.ahead(token);
  if (outcome.kind !== 'ok') return;
  const { navigation, banners, additional } = outcome.data;
  fetchLoyaltiesTieredPrimary.ahead(additional?.business_id ?? AppConfig.APP_ID, token);
  const [banner] = banners;
  fetchPictures([
    banner?.file_type === 'IMAGE' && pictureUrl(banner.file_url, { transformation: 'w_auto,q_auto' }),
    pictureUrl(account?.image_name, { transformation: 'c_fill,h_180,w_180' }),
    ...navigation.data.slice(0, TILES_IN_VIEW).map(({ image_url }) => pictureUrl(image_url)),
  ]);
}
