import { useChanges } from '#/core/changes';
import { useSlice } from '#/core/store';
import { readBalance } from './loadHome';

/** The user's coins, for whoever shows them: null until they are known, and then never older than they must be. */
export function useBalance(): { balance: number | null; hasFailed: boolean } {
  const { querlsBalance, getQuerlsBalanceError } = useSlice('menu');
  useChanges(['balance'], readBalance);
  return { balance: querlsBalance, hasFailed: getQuerlsBalanceError !== null };
}
