import { Provider } from 'react-redux';
import type { AppStore } from '#/core/data/store';
import { AppProvider } from './AppProvider';
import { LateCompanions } from './LateCompanions';
import { SceneStack } from './SceneStack';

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
