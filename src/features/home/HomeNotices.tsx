import { Later } from '#/components/Later';
import { useSlice } from '#/core/store';
import { useNews } from './useNews';

const loadOutdated = () => import('./OutdatedModal');
const loadRedeemed = () => import('./CodeRedeemedModal');

/** What the user is told on the home screen, wherever it began. The badge menu lets it wait. */
export function HomeNotices({ isCovered }: { isCovered: boolean }) {
  const { navigationData } = useSlice('home');
  const { userRedeemCodeSuccess } = useSlice('menu');
  const [navigation, setNavigationSeen] = useNews(navigationData);
  const [redeemed, setRedeemedSeen] = useNews(userRedeemCodeSuccess);
  return (
    <>
      {navigation?.version?.outdated && (
        <Later load={loadOutdated} onFailure={setNavigationSeen}>
          {({ OutdatedModal }) => <OutdatedModal onClose={setNavigationSeen} />}
        </Later>
      )}
      {redeemed && !isCovered && (
        <Later load={loadRedeemed} onFailure={setRedeemedSeen}>
          {({ CodeRedeemedModal }) => <CodeRedeemedModal answer={redeemed} onClose={setRedeemedSeen} />}
        </Later>
      )}
    </>
  );
}
