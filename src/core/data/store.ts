import { useDispatch as useReduxDispatch, useSelector } from 'react-redux';
import type { Dispatch } from './operation';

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
