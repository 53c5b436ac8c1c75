import { pictureUrl } from '#/core/platform/cdnUrl';
import { AppConfig } from '#/core/platform/config';
import { app } from '#/core/user/app';
import { fetchPictures } from '#/device/pictures';
import { getQuerlsBalance } from '#/features/accounts/requests/balance';
import { fetchLoyaltiesTieredPrimary, getDynamicNavigation } from '#/features/home/slices/home';

/** About as many tiles as a phone shows at once. More would delay the pictures that are visible first. */
const TILES_IN_VIEW = 12;

/**
 * Loads the home screen's data and pictures while the splash is shown. Home repeats the requests that failed,
 * and reports their errors.
 */
export async function prefetchHome(): Promise<void> {
  const { token, account, isConnected } = app.get();
  if (!token || !isConnected) return;
  getQuerlsBalance.prefetch(token);
  const outcome = await getDynamicNavigation.prefetch(token);
  if (outcome.kind !== 'ok') return;
  const { navigation, banners, additional } = outcome.data;
  fetchLoyaltiesTieredPrimary.prefetch(additional?.business_id ?? AppConfig.APP_ID, token);
  const [banner] = banners;
  fetchPictures([
    banner?.file_type === 'IMAGE' && pictureUrl(banner.file_url, { transformation: 'w_auto,q_auto' }),
    pictureUrl(account?.image_name, { transformation: 'c_fill,h_180,w_180' }),
    ...navigation.data.slice(0, TILES_IN_VIEW).map(({ image_url }) => pictureUrl(image_url)),
  ]);
}
