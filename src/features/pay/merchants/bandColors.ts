import { darkenUntilReadable } from '#/core/formats/colors';
import { colorOf } from '#/core/platform/read';
import type { MerchantDetail } from '../records';

type Colored = Pick<MerchantDetail, 'color_main_hex' | 'color_secondary_hex'>;

/** The merchant's main colour, or the app's colour if the merchant has none. */
export const accentColor = ({ color_main_hex }: Colored, appColor: string): string =>
  darkenUntilReadable(colorOf(color_main_hex) ?? appColor);

/** The gradient behind the merchant's name, from left to right. */
export function bandColors(merchant: Colored, appColor: string): [string, string] {
  const main = colorOf(merchant.color_main_hex);
  if (!main || merchant.color_secondary_hex === 'null') return [appColor, appColor];
  return [darkenUntilReadable(colorOf(merchant.color_secondary_hex) ?? main), darkenUntilReadable(main)];
}
