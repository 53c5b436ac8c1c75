import { useDispatch as useReduxDispatch, useSelector } from 'react-redux';
import { applyMiddleware, createStore, type Reducer, type Store } from 'redux';
import { thunk } from 'redux-thunk';
import type { Action, Dispatch } from './operation';
import { slices } from './slices';

type Slices = typeof slices;
export type RootState = { [Key in keyof Slices]: ReturnType<Slices[Key]> };
type AnyState = Record<string, unknown>;

/** Returns every slice to its initial state. */
export const STATE_RESET = 'STATE_RESET';

/**
 * Each action reaches every slice, so that a type shared by several updates them all. A state in which
 * nothing changed stays the very same record.
 */
export function makeRootReducer(extraReducers: Record<string, Reducer> = {}) {
  const reducers = Object.entries({ ...slices, ...extraReducers }) as [string, Reducer<unknown, Action>][];
  return (state: AnyState | undefined, action: Action): AnyState => {
    const previous = action.type === STATE_RESET ? undefined : state;
    const next = Object.fromEntries(reducers.map(([key, reduce]) => [key, reduce(previous?.[key], action)]));
    const isSame = previous && reducers.every(([key]) => previous[key] === next[key]);
    return isSame ? previous : next;
  };
}

export type AppStore = Store<RootState, Action> & { dispatch: Dispatch };

export function configureStore(initialState: Partial<RootState> = {}): AppStore {
  return createStore(
    makeRootReducer() as Reducer,
    initialState,
    applyMiddleware(thunk),
  ) as unknown as AppStore;
}

export const useSlice = <Key extends keyof RootState>(key: Key): RootState[Key] =>
  useSelector((state: RootState) => state[key]);

export const useDispatch = (): Dispatch => useReduxDispatch() as Dispatch;

export default makeRootReducer;
