import type { ComponentType } from 'react';
import { Arriving } from '#/components/layout/Arriving';
import { Later } from '#/components/waiting/Later';
import { type SceneKey, scenes } from '#/core/navigation/scenes';
import { useApp } from '#/core/user/appContext';
import type { Destination } from '../destinations';
import { Home } from '../Home';
import { MainTab } from '../records';
import { postOf, type Shown } from './shell';

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface InboxProps {
  /** 1 shows the notifications. */
  tab?: number;
  app_id_value?: Shown['appId'];
}

/** The code of a tab that is also a scene. */
const sceneOf = <Props,>(key: SceneKey) => scenes[key] as unknown as Load<Props>;
const loadInbox = sceneOf<InboxProps>('inbox');
const loadFeed = () => import('#/features/feed');

/** Loads the code of each tab. The home tab needs none, because it is loaded at the start. */
export const codeOf: Partial<Record<MainTab, () => Promise<unknown>>> = {
  [MainTab.feed]: loadFeed,
  [MainTab.inbox]: loadInbox,
  [MainTab.wallet]: scenes.walletPage,
  [MainTab.pay]: scenes.pay,
};

interface Props {
  shown: Shown;
  show: (next: Shown) => void;
  /** The destination of a deep link, which the home tab opens. */
  link?: Destination;
}

/** The content of the selected tab. */
export function Tab({ shown: { tab, appId, position }, show, link }: Props) {
  const { navigationInfo } = useApp();
  const later = { placeholder: <Arriving />, onFailure: () => show({ tab: MainTab.home }) };
  switch (tab) {
    case MainTab.home:
      return <Home link={link} isBackFromPay={Boolean(position)} openTab={show} />;
    case MainTab.feed:
      return (
        <Later load={loadFeed} {...later}>
          {({ FeedContainer }) => (
            <FeedContainer app_id_value={appId ?? navigationInfo?.business_id} feedID={postOf(appId)} />
          )}
        </Later>
      );
    case MainTab.inbox:
      return (
        <Later load={loadInbox} {...later}>
          {({ default: InboxContainer }) => <InboxContainer tab={position} app_id_value={appId} />}
        </Later>
      );
    case MainTab.wallet:
      return (
        <Later load={scenes.walletPage} {...later}>
          {({ default: WalletPage }) => <WalletPage showQuerlsTransaction={position} />}
        </Later>
      );
    case MainTab.pay:
      return (
        <Later load={scenes.pay} {...later}>
          {({ default: PayContainer }) => (
            <PayContainer
              selectedPayTab={position}
              app_id_value={appId}
              handleSelectedTab={(next, _wallet, _appId, payTab) => show({ tab: next, position: payTab })}
            />
          )}
        </Later>
      );
  }
}
