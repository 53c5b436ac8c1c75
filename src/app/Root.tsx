import { useState } from 'react';
import { session } from '#/core/session';
import { type RootState, STATE_RESET } from '#/core/store';
import { setBadge } from '#/device/badge';
import { push } from '#/device/push';
import { forgetWebPages } from '#/device/webPages';
import { AppContainer } from './AppContainer';
import { configureStore } from './store';

declare global {
  /** A state for the store to start with, where whoever loads the application has set one. */
  var __INITITAL_STATE__: Partial<RootState> | undefined;
}

/** The application's one store: created here once, emptied at the end of every session. */
function createAppStore() {
  const store = configureStore(globalThis.__INITITAL_STATE__);
  session.whenEnded(() => {
    store.dispatch({ type: STATE_RESET });
    setBadge(0);
    push.stop();
    forgetWebPages();
  });
  return store;
}

export function Root() {
  const [store] = useState(createAppStore);
  return <AppContainer store={store} />;
}
