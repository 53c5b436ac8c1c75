import { useReloadOnChange } from '#/core/data/changes';
import { useRead, useSlice } from '#/core/data/store';
import { useReturn } from '#/core/navigation/useReturn';
import { readBalance } from './requests/balance';

interface Balance {
  /** Null until it is first loaded. During a reload, and after a failed one, the last value stays. */
  balance: number | null;
  hasFailed: boolean;
  reload: () => void;
}

/** The user's coin balance, reloaded on each return to the scene, since web pages may have changed it. */
export function useBalance(): Balance {
  const read = useRead();
  const { querlsBalance, getQuerlsBalanceError } = useSlice('menu');
  const reload = () => void read(readBalance);
  useReloadOnChange(['balance'], readBalance);
  useReturn(reload);
  return { balance: querlsBalance, hasFailed: getQuerlsBalanceError !== null, reload };
}
