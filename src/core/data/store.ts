import { useDispatch as useReduxDispatch, useSelector } from 'react-redux';
import { useStillHere } from '../navigation/useStillHere';
import type { Action, Dispatch } from './operation';
import { readWhile } from './readWhile';

/** The slices that scenes and requests read, by their state keys: `app/slices.ts` names them. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the application
export interface Slices {}

type StateOf<Reduce> = Reduce extends (...args: never[]) => infer State ? State : never;
export type StatesOf<Table> = { [Key in keyof Table]: StateOf<Table[Key]> };

/** Returns every slice to its initial state. */
export const STATE_RESET = 'STATE_RESET';

export const useSlice = <Key extends keyof Slices>(key: Key): StateOf<Slices[Key]> =>
  useSelector((state: StatesOf<Slices>) => state[key]);

export const useDispatch = (): Dispatch => useReduxDispatch() as Dispatch;

type Work = (dispatch: Dispatch, getState?: () => unknown) => unknown;

/**
 * `dispatch` for what this scene shows. If a request fails while the user is in another scene, they aren't told there.
 * Never use it for a submission, or for a request that a submission needs: the user must know if one of them fails.
 */
export function useRead(): Dispatch {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  return function read(work: Work | Action) {
    if (typeof work !== 'function') return dispatch(work);
    // The operation gets `read` in place of `dispatch`, for the requests that it sends after an `await`.
    const operation: Work = (_, getState) => work(read as Dispatch, getState);
    return readWhile(isStillHere, () => dispatch(operation));
  } as Dispatch;
}
