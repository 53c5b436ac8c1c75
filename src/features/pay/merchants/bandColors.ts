import type { MerchantDetail } from '../records';

type Colored = Pick<MerchantDetail, 'color_main_hex' | 'color_secondary_hex'>;

const isColor = (hex?: string | null) => Boolean(hex) && hex !== 'null';

/** The merchant's main colour, where it has one. */
export const accentColor = ({ color_main_hex: main }: Colored, appColor: string): string =>
  isColor(main) ? `#${main}` : appColor;

/** From left to right. */
export function bandColors(merchant: Colored, appColor: string): [string, string] {
  const { color_main_hex: main, color_secondary_hex: secondary } = merchant;
  if (!isColor(main) || secondary === 'null') return [appColor, appColor];
  return [`#${secondary || main}`, `#${main}`];
}
