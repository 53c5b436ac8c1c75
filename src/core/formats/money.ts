type Amount = number | string | null | undefined;

/** Whole cents, so that sums of decimals stay exact. */
export const toCents = (amount: Amount): number => Math.round(Number(amount ?? 0) * 100);

export const sum = (amounts: Amount[]): number =>
  amounts.reduce<number>((total, amount) => total + toCents(amount), 0) / 100;

/**
 * Reads an amount that the user typed; undefined if it isn't one. Some phones have a keypad with a comma and
 * no point, so "12,5" is valid. "1,250" isn't, because it could mean 1250 or 1.25.
 */
export function readAmount(text: string): number | undefined {
  const amount = text.trim().replace(/,(\d\d?)$/, '.$1');
  return amount && Number.isFinite(Number(amount)) ? Number(amount) : undefined;
}

/** The typed amount as a text for requests. An invalid one stays unchanged, and the platform refuses it. */
export const amountText = (text: string): string =>
  readAmount(text) === undefined ? text : text.trim().replace(',', '.');

const groupThousands = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** Adds thousands separators and leaves the decimals unchanged. */
export function numberWithCommas(value: number | string): string {
  const [whole = '', ...decimals] = String(value).split('.');
  return [groupThousands(whole), ...decimals].join('.');
}

/**
 * Adds thousands separators and two decimals. A missing value and the number 0 give "00.00"; a text that
 * isn't a number, such as "1,250.00", stays unchanged.
 */
export function formatPrice(value: Amount): string {
  if (!value) return '00.00';
  const number = Number(value);
  return Number.isFinite(number) ? numberWithCommas(number.toFixed(2)) : String(value);
}

/** The format of all prices: the market's currency symbol, a space, the amount. Empty without an amount. */
export const price = (symbol: string | undefined, amount: Amount): string =>
  amount === null || amount === undefined || amount === '' ? '' : `${symbol ?? ''} ${formatPrice(amount)}`;

/** A balance in the platform's coins, which have no symbol. */
export const formatCoins = (balance: number): string => numberWithCommas(balance.toFixed(2));
