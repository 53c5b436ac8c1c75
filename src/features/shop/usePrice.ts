import { useApp } from '#/core/appContext';
import { price } from '#/core/money';

/** Writes an amount as prices of the user's market are written. */
export function usePrice(): (amount: number | string | null | undefined) => string {
  const { selectedCountry } = useApp();
  return amount => price(selectedCountry?.currency_symbol, amount);
}
