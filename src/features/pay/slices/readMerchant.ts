import { textOf } from '#/core/read';
import type { MerchantDetail } from '../records';

/** In a list, found by name or scanned. */
export const readMerchant = (merchant: MerchantDetail): MerchantDetail => ({
  ...merchant,
  name: textOf(merchant.name),
});
