import type { ComponentType } from 'react';
import { Arriving } from '#/components/layout/Arriving';
import { Later } from '#/components/waiting/Later';
import { useApp } from '#/core/appContext';
import { type SceneKey, scenes } from '#/core/scenes';
import type { Destination } from '../destinations';
import { Home } from '../Home';
import { MainTab } from '../records';
import { postOf, type Shown } from './shell';

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface InboxTab {
  /** 1 for the notifications. */
  tab?: number;
  app_id_value?: Shown['appId'];
}

/** These tabs are scenes as well. */
const sceneOf = <Props,>(key: SceneKey) => scenes[key] as unknown as Load<Props>;
const loadInbox = sceneOf<InboxTab>('inbox');
const loadFeed = () => import('#/features/feed');

/** Only the home tab's code is there from the start. */
export const codeOf: Partial<Record<MainTab, () => Promise<unknown>>> = {
  [MainTab.feed]: loadFeed,
  [MainTab.inbox]: loadInbox,
  [MainTab.wallet]: scenes.walletPage,
  [MainTab.pay]: scenes.pay,
};

interface Props {
  shown: Shown;
  show: (next: Shown) => void;
  /** What a link named; the home tab goes there. */
  link?: Destination;
}

/** The selected tab. */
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
