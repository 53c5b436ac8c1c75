import type { TabDestination } from '../destinations';
import { type MainParams, MainTab } from '../records';

/** The selected tab and what it shows. On the home tab, `position` means a return from the pay tab. */
export interface Shown {
  tab: MainTab;
  /** The business to show. For a link to a feed post it is a text such as "feedId/42". */
  appId?: number | string;
  position?: number;
}

/** The tab to start with, from the parameters of the main scene. */
export function startOf(params: MainParams): Shown {
  const { value_id: appId } = params;
  if (params.feedPage) return { tab: MainTab.feed, appId };
  if (params.inboxPage) return { tab: MainTab.inbox, position: params.selectedInboxTab };
  if (params.walletPage) return { tab: MainTab.wallet, position: params.showQuerlsTransaction };
  if (params.payPage) return { tab: MainTab.pay, appId, position: params.selectedPayTab };
  return { tab: MainTab.home };
}

/** The reverse of `startOf`, for scenes that open the main scene. */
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

/** The id of the post in a link: "feedId/42" is post 42. */
export function postOf(appId: Shown['appId']): number | undefined {
  const [, post] = /feedId\/?(\d+)/.exec(String(appId)) ?? [];
  return post ? Number(post) : undefined;
}
