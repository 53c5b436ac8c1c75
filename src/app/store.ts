import { applyMiddleware, createStore, type Reducer, type Store } from 'redux';
import { thunk } from 'redux-thunk';
import type { Action, Dispatch } from '#/core/data/operation';
import { STATE_RESET, type StatesOf } from '#/core/data/store';
import { slices, unreadSlices } from './slices';

export type RootState = StatesOf<typeof slices & typeof unreadSlices>;
export type AppStore = Store<RootState, Action> & { dispatch: Dispatch };

type AnyState = Record<string, unknown>;

/**
 * Passes each action to every slice, because several slices may follow the same type. If nothing has changed,
 * it returns the same state object.
 */
export function makeRootReducer(extraReducers: Record<string, Reducer> = {}) {
  const reducers = Object.entries({ ...slices, ...unreadSlices, ...extraReducers }) as [
    string,
    Reducer<unknown, Action>,
  ][];
  return (state: AnyState | undefined, action: Action): AnyState => {
    const previous = action.type === STATE_RESET ? undefined : state;
    const next: AnyState = {};
    for (const [key, reduce] of reducers)
      try {
        next[key] = reduce(previous?.[key], action);
      } catch (failure) {
        // An error in a slice that nothing reads must not make a request that has worked count as failed.
        if (!(key in unreadSlices)) throw failure;
        next[key] = previous?.[key];
      }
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
