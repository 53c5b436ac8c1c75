import { useDispatch as useReduxDispatch, useSelector } from 'react-redux';
import { useStillHere } from '../navigation/useStillHere';
import type { Dispatch } from './operation';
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

/**
 * `dispatch` for what this scene shows. If a request fails while the user is in another scene, they aren't told there.
 * This only counts for requests that the operation sends before its first `await`. Never use it for a submission, or for
 * a request that a submission needs: the user must know if one of them fails.
 */
export function useRead() {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  return <Result>(operation: (dispatch: Dispatch) => Result): Result =>
    readWhile(isStillHere, () => dispatch(operation));
}
