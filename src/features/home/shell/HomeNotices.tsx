import { Later } from '#/components/waiting/Later';
import { useSlice } from '#/core/data/store';
import { isOn } from '#/core/platform/read';
import { useNews } from './useNews';

const loadOutdated = () => import('./OutdatedModal');
const loadRedeemed = () => import('../menu/CodeRedeemedModal');

/** Dialogs for an outdated app and for a redeemed code. The second waits while the badge menu is open. */
export function HomeNotices({ isCovered = false }: { isCovered?: boolean }) {
  const { navigationData } = useSlice('home');
  const { userRedeemCodeSuccess } = useSlice('menu');
  const [navigation, setNavigationSeen] = useNews(navigationData);
  const [redeemed, setRedeemedSeen] = useNews(userRedeemCodeSuccess);
  return (
    <>
      {isOn(navigation?.version?.outdated) && (
        <Later load={loadOutdated} onFailure={setNavigationSeen}>
          {({ OutdatedModal }) => <OutdatedModal onClose={setNavigationSeen} />}
        </Later>
      )}
      {redeemed && !isCovered && (
        <Later load={loadRedeemed} onFailure={setRedeemedSeen}>
          {({ CodeRedeemedModal }) => <CodeRedeemedModal response={redeemed} onClose={setRedeemedSeen} />}
        </Later>
      )}
    </>
  );
}
