import { useState } from 'react';
import { session } from '#/core/session';
import { configureStore, STATE_RESET } from '#/core/store';
import { AppContainer } from './AppContainer';

/** The application's one store: created here once, emptied at the end of every session. */
function createAppStore() {
  const store = configureStore();
  session.whenEnded(() => store.dispatch({ type: STATE_RESET }));
  return store;
}

export function Root() {
  const [store] = useState(createAppStore);
  return <AppContainer store={store} />;
}
