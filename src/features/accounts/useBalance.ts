import { useReloadOnChange } from '#/core/data/changes';
import { readWhile } from '#/core/data/operation';
import { useDispatch, useSlice } from '#/core/data/store';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere } from '#/core/navigation/useStillHere';
import { readBalance } from './requests/balance';

interface Balance {
  /** Null until it is first loaded. During a reload, and after a failed one, the last value stays. */
  balance: number | null;
  hasFailed: boolean;
  reload: () => void;
}

/** The user's coin balance, reloaded on each return to the scene, since web pages may have changed it. */
export function useBalance(): Balance {
  const dispatch = useDispatch();
  const { querlsBalance, getQuerlsBalanceError } = useSlice('menu');
  const isStillHere = useStillHere();
  const reload = () => void readWhile(isStillHere, () => dispatch(readBalance));
  useReloadOnChange(['balance'], readBalance);
  useReturn(reload);
  return { balance: querlsBalance, hasFailed: getQuerlsBalanceError !== null, reload };
}
