type Amount = number | string | null | undefined;

/** Whole cents, so that sums of decimals stay exact. */
export const toCents = (amount: Amount): number => Math.round(Number(amount ?? 0) * 100);

export const sum = (amounts: Amount[]): number =>
  amounts.reduce<number>((total, amount) => total + toCents(amount), 0) / 100;

/**
 * What the user has typed as a sum; nothing where the whole text isn't one. The keypads of some phones have a
 * comma and no point, but "1,250" may mean two sums.
 */
export function readAmount(text: string): number | undefined {
  const amount = text.trim().replace(/,(\d\d?)$/, '.$1');
  return amount && Number.isFinite(Number(amount)) ? Number(amount) : undefined;
}

/** The same as a text, for requests. What reads as no sum is left to the platform to refuse. */
export const amountText = (text: string): string =>
  readAmount(text) === undefined ? text : text.trim().replace(',', '.');

const groupThousands = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** Grouped, with the decimals as they are. */
export function numberWithCommas(value: number | string): string {
  const [whole = '', ...decimals] = String(value).split('.');
  return [groupThousands(whole), ...decimals].join('.');
}

/** Grouped, with two decimals; nothing at all is "00.00". What is no number, as "1,250.00", stands as it came. */
export function formatPrice(value: Amount): string {
  if (!value) return '00.00';
  const number = Number(value);
  return Number.isFinite(number) ? numberWithCommas(number.toFixed(2)) : String(value);
}

/** As every price is shown: the market's currency symbol, a blank and the amount. One that is missing isn't shown. */
export const price = (symbol: string | undefined, amount: Amount): string =>
  amount === null || amount === undefined || amount === '' ? '' : `${symbol ?? ''} ${formatPrice(amount)}`;

/** A balance in the application's own coins, which have no symbol. */
export const formatCoins = (balance: number): string => numberWithCommas(balance.toFixed(2));
