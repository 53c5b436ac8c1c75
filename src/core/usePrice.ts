import { useApp } from './appContext';
import { price } from './money';

/** Writes an amount as prices of the user's market are written, unless it comes with a currency of its own. */
export function usePrice() {
  const { selectedCountry } = useApp();
  return (amount: number | string | null | undefined, currency?: string | null): string =>
    price(currency || selectedCountry?.currency_symbol, amount);
}
