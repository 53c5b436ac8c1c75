import { applyMiddleware, createStore, type Reducer, type Store } from 'redux';
import { thunk } from 'redux-thunk';
import type { Action, Dispatch } from '#/core/data/operation';
import { STATE_RESET, type StatesOf } from '#/core/data/store';
import { slices, unreadSlices } from './slices';

export type RootState = StatesOf<typeof slices & typeof unreadSlices>;
export type AppStore = Store<RootState, Action> & { dispatch: Dispatch };

type AnyState = Record<string, unknown>;
type Reduce = Reducer<unknown, Action>;

/** For slices that nothing reads: an error there must not make a request that has worked count as failed. */
const withoutErrors =
  (reduce: Reduce): Reduce =>
  (state, action) => {
    try {
      return reduce(state, action);
    } catch {
      return state;
    }
  };

/**
 * Passes each action to every slice, because several slices may follow the same type. If nothing has changed,
 * it returns the same state object.
 */
export function makeRootReducer(extraReducers: Record<string, Reducer> = {}) {
  const unread = Object.entries(unreadSlices) as [string, Reduce][];
  const reducers = [
    ...(Object.entries({ ...slices, ...extraReducers }) as [string, Reduce][]),
    ...unread.map(([key, reduce]): [string, Reduce] => [key, withoutErrors(reduce)]),
  ];
  return (state: AnyState | undefined, action: Action): AnyState => {
    const previous = action.type === STATE_RESET ? undefined : state;
    const next = Object.fromEntries(reducers.map(([key, reduce]) => [key, reduce(previous?.[key], action)]));
    const isSame = previous && reducers.every(([key]) => previous[key] === next[key]);
    return isSame ? previous : next;
  };
}

export function configureStore(initialState: Partial<RootState> = {}): AppStore {
  return createStore(
    makeRootReducer() as Reducer,
    initialState,
    applyMiddleware(thunk),
  ) as unknown as AppStore;
}

export default makeRootReducer;
