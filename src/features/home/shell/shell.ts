import type { TabDestination } from '../destinations';
import { type MainParams, MainTab } from '../records';

/** What the main screen shows. On the home tab a position means that the user came back from the pay tab. */
export interface Shown {
  tab: MainTab;
  /** A link to a post of the feed puts its text here. */
  appId?: number | string;
  position?: number;
}

/** The tab that a scene asked for when it opened the main screen. */
export function startOf(params: MainParams): Shown {
  const { value_id: appId } = params;
  if (params.feedPage) return { tab: MainTab.feed, appId };
  if (params.inboxPage) return { tab: MainTab.inbox, position: params.selectedInboxTab };
  if (params.walletPage) return { tab: MainTab.wallet, position: params.showQuerlsTransaction };
  if (params.payPage) return { tab: MainTab.pay, appId, position: params.selectedPayTab };
  return { tab: MainTab.home };
}

/** The same the other way round, for scenes that lie over the main screen and open it anew. */
export function paramsOf({ tab, appId: value_id, position }: TabDestination): MainParams {
  switch (tab) {
    case MainTab.feed:
      return { feedPage: tab, value_id };
    case MainTab.inbox:
      return { inboxPage: tab, selectedInboxTab: position };
    case MainTab.wallet:
      return { walletPage: tab, showQuerlsTransaction: position };
    case MainTab.pay:
      return { payPage: tab, value_id, selectedPayTab: position };
    default:
      return {};
  }
}

/** The post that a link names: "feedId/42" is post 42. */
export function postOf(appId: Shown['appId']): number | undefined {
  const [, post] = /feedId\/?(\d+)/.exec(String(appId)) ?? [];
  return post ? Number(post) : undefined;
}
