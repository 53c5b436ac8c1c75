import { useApp } from './appContext';
import { price } from './money';

/** Formats a price in the currency of the user's market, unless another `currency` is given. */
export function usePrice() {
  const { selectedCountry } = useApp();
  return (amount: number | string | null | undefined, currency?: string | null): string =>
    price(currency || selectedCountry?.currency_symbol, amount);
}
