import { Screen } from '#/components/layout/Screen';
import { router } from '#/core/navigation/router';
import { Home } from '../Home';
import { paramsOf } from '../shell/shell';
import { useHomeChanges } from '../useHomeChanges';

/** The home tab as a scene of its own. Other tabs open in the main scene. */
export default function HomeContainer() {
  useHomeChanges();
  return (
    <Screen header={null}>
      <Home openTab={tab => router.open('main', paramsOf(tab))} />
    </Screen>
  );
}
