import { price } from '../formats/money';
import { useApp } from './appContext';

/** Formats a price in the currency of the user's market, unless another `currency` is given. */
export function usePrice() {
  const { selectedCountry } = useApp();
  return (amount: number | string | null | undefined, currency?: string | null): string =>
    price(currency || selectedCountry?.currency_symbol, amount);
}
