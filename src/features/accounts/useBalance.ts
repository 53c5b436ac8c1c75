import { useChanges } from '#/core/changes';
import { useDispatch, useSlice } from '#/core/store';
import { useReturn } from '#/core/useReturn';
import { readBalance } from './requests/balance';

interface Balance {
  /** Null until it is known. While a newer one is awaited, or can't be had, the last one stays. */
  balance: number | null;
  hasFailed: boolean;
  reload: () => void;
}

/** The user's coins, for whoever shows them. Some are bought and won on pages of the web, which tell nobody. */
export function useBalance(): Balance {
  const dispatch = useDispatch();
  const { querlsBalance, getQuerlsBalanceError } = useSlice('menu');
  const reload = () => {
    dispatch(readBalance);
  };
  useChanges(['balance'], readBalance);
  useReturn(reload);
  return { balance: querlsBalance, hasFailed: getQuerlsBalanceError !== null, reload };
}
