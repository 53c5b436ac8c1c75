import { useState } from 'react';
import { session } from '#/core/session';
import { configureStore, STATE_RESET } from '#/core/store';
import { setBadge } from '#/device/badge';
import { push } from '#/device/push';
import { AppContainer } from './AppContainer';

/** The application's one store: created here once, emptied at the end of every session. */
function createAppStore() {
  const store = configureStore();
  session.whenEnded(() => {
    store.dispatch({ type: STATE_RESET });
    setBadge(0);
    push.stop();
  });
  return store;
}

export function Root() {
  const [store] = useState(createAppStore);
  return <AppContainer store={store} />;
}
