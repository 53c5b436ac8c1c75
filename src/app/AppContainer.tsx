import { Provider } from 'react-redux';
import { AppProvider } from './AppProvider';
import { LateCompanions } from './LateCompanions';
import { SceneStack } from './SceneStack';
import type { AppStore } from './store';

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
