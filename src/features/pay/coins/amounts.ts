import { formatPrice } from '#/core/formats/money';

/** In whole units of the market's currency. */
export const amounts = [100, 200, 500, 1000, 2000, 5000, 10_000];

/** The price including the bank's fee of two percent. */
export const totalOf = (amount: number | null): string => (amount ? formatPrice(amount * 1.02) : '00');

/** The platform expects amounts without thousands separators. */
export const withoutCommas = (total: string): string => total.replaceAll(',', '');
