import { Provider } from 'react-redux';
import type { AppStore } from '#/core/data/store';
import { AppProvider } from './AppProvider';
import { LateCompanions } from './LateCompanions';
import { SceneStack } from './SceneStack';

/** The view tree: the store, inside it the app context, inside that the scenes. */
export function AppContainer({ store }: { store: AppStore }) {
  return (
    <Provider store={store}>
      <AppProvider>
        <SceneStack />
        <LateCompanions />
      </AppProvider>
    </Provider>
  );
}
