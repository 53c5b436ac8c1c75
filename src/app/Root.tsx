import { useState } from 'react';
import { STATE_RESET } from '#/core/data/store';
import { session } from '#/core/user/session';
import { setBadge } from '#/device/badge';
import { push } from '#/device/push';
import { forgetWebPages } from '#/device/webPages';
import { AppContainer } from './AppContainer';
import { type AppStore, configureStore, type RootState } from './store';

declare global {
  /** The initial state of the store, if the page that loads the application has set one. */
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

let createdStore: AppStore | undefined;

/** Android may destroy and recreate the screen while the JavaScript keeps running: the store stays. */
function appStore(): AppStore {
  createdStore ??= createAppStore();
  return createdStore;
}

export function Root() {
  const [store] = useState(appStore);
  return <AppContainer store={store} />;
}
