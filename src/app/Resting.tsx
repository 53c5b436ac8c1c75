import { type ReactNode, use, useEffect, useLayoutEffect, useState } from 'react';
import { Provider, useStore } from 'react-redux';
import { AppContext } from '#/core/user/appContext';
import type { AppStore } from './store';

/** In milliseconds: how late covered scenes are updated. On phones the user sees them during a swipe back. */
const CATCH_UP = 1000;

/** The store for one scene. A covered scene only gets a new state after the store has stopped changing. */
function createView(store: AppStore) {
  const listeners = new Set<() => void>();
  let frozenState: ReturnType<AppStore['getState']> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tell = () => {
    for (const listener of [...listeners]) listener();
  };
  const catchUp = () => {
    frozenState = store.getState();
    tell();
  };
  return {
    store: {
      ...store,
      getState: () => frozenState ?? store.getState(),
      subscribe(listener: () => void) {
        listeners.add(listener);
        return () => listeners.delete(listener);
      },
    } as AppStore,
    follow() {
      const stop = store.subscribe(() => {
        clearTimeout(timer);
        if (frozenState) timer = setTimeout(catchUp, CATCH_UP);
        else tell();
      });
      tell();
      return stop;
    },
    rest() {
      frozenState = store.getState();
      return () => {
        clearTimeout(timer);
        frozenState = undefined;
        tell();
      };
    },
  };
}

/** A covered scene doesn't render on each change of the store or the app context, but after the last one. */
export function Resting({ isCovered, children }: { isCovered: boolean; children: ReactNode }) {
  const store = useStore() as unknown as AppStore;
  const app = use(AppContext);
  const [view] = useState(() => createView(store));
  const [seen, setSeen] = useState(app);
  if (!isCovered && seen !== app) setSeen(app);

  useLayoutEffect(() => view.follow(), [view]);
  useLayoutEffect(() => (isCovered ? view.rest() : undefined), [view, isCovered]);
  useEffect(() => {
    if (!isCovered) return;
    const timer = setTimeout(() => setSeen(app), CATCH_UP);
    return () => clearTimeout(timer);
  }, [isCovered, app]);

  return (
    <Provider store={view.store}>
      <AppContext value={seen}>{children}</AppContext>
    </Provider>
  );
}
