import { textOf } from '#/core/platform/read';
import type { MerchantDetail } from '../records';

/** Reads a merchant from a list, from a search or from a scanned code. */
export const readMerchant = (merchant: MerchantDetail): MerchantDetail => ({
  ...merchant,
  name: textOf(merchant.name),
});
