import { useDispatch as useReduxDispatch, useSelector } from 'react-redux';
import type { Store } from 'redux';
import type { Action, Dispatch } from './operation';

/** Every slice by its state key: `app/slices.ts` names them. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the application
export interface Slices {}

type StateOf<Reduce> = Reduce extends (...args: never[]) => infer State ? State : never;
export type RootState = { [Key in keyof Slices]: StateOf<Slices[Key]> };

/** Returns every slice to its initial state. */
export const STATE_RESET = 'STATE_RESET';

export type AppStore = Store<RootState, Action> & { dispatch: Dispatch };

export const useSlice = <Key extends keyof RootState>(key: Key): RootState[Key] =>
  useSelector((state: RootState) => state[key]);

export const useDispatch = (): Dispatch => useReduxDispatch() as Dispatch;
