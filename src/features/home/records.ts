import type { NavigationInfo, Paginator, UserAccountStatus } from '#/core/platform/records';
import type { DeepLinkParams } from './deepLink';

export type NavigationType = 'APP-PAGE' | 'GRID-PAGE' | 'LIST-PAGE' | 'WEBVIEW-PAGE' | 'EXTERNAL';

/** A tile of the home screen, or an entry of a grid or list page. */
export interface NavigationItem {
  id: number;
  name: string;
  /** A full URL. */
  image_url?: string | null;
  /** A colour that fills the tile's circle. */
  background?: string | null;
  /** A number shows as a count, any other text as a label. */
  tag?: string | number | null;
  type: NavigationType;
  /** The key of a destination, or a URL. */
  value?: string | null;
  /** The application or business whose content the destination shows. */
  value_id?: string | null;
  /** The id of a single shop, subscription or campaign to show. */
  type_value_id?: string | number | null;
  link?: string | null;
  order?: number;
  /** The tile's position on the user's own home screen, counted from 1. */
  selected_order?: number | null;
}

export interface NavigationBanner {
  /** Anything but "IMAGE" is a video. */
  file_type: string;
  /** For pictures a URL or a stored name, for videos a URL. */
  file_url: string;
  /** The stored name of a video, from which its poster is made. */
  file_path?: string | null;
  name?: string;
  type?: 'WEB_VIEW' | 'EXTERNAL' | 'APP_PAGE' | null;
  /** The key of a destination, or a URL. */
  type_value?: string | null;
  value_id?: string | null;
  type_value_id?: string | number | null;
}

export interface NavigationResponse {
  navigation: { data: NavigationItem[] };
  banners: NavigationBanner[];
  additional?: Omit<NavigationInfo, 'accent_color'> | null;
  /** `value` is a colour. */
  background?: { value: string } | null;
  user: UserAccountStatus;
  version?: { outdated: boolean };
  accent_color?: string;
}

/** A named set of tiles that a user can have as their home. */
export interface NavigationGroup {
  id: number;
  name: string;
  image?: string | null;
  /** 1 for the group that the user puts together. */
  editable: number;
  /** 1 when the group can be set as home. */
  selectable: number;
}

export interface NavigationGroups {
  available: Paginator<NavigationGroup>;
  current?: NavigationGroup | null;
}

/** A page in a business's tree of pages, or an entry among the children of a page. */
export interface LinkPage {
  id: number;
  name: string;
  type?: 'GRID-PAGE' | 'LIST-PAGE' | 'WEBVIEW-PAGE' | 'APP-PAGE' | null;
  link?: string | null;
  /** The id of the parent page; 0 is the start page. */
  parent_id?: number | null;
  image_url?: string | null;
  children?: LinkPage[];
}

/** The user's progress in the main campaign of a business. */
export interface TieredLoyaltySummary {
  name: string;
  spent: number;
  level?: { order: number; name: string; goal: number } | null;
}

/** Tells the platform where push notifications reach the user. */
export interface DeviceRegistration {
  user_id: number;
  /** The push service's id for this device; may still be empty. */
  device_id: string;
  type: string;
  app_id: number;
}

/** The kinds of listings, by the numbers that the platform uses. */
export const MarketplaceType = {
  shop: 1,
  property: 2,
  car: 3,
  agriculture: 5,
  raffle: 9,
  auction: 10,
} as const;
export type MarketplaceType = (typeof MarketplaceType)[keyof typeof MarketplaceType];

/** The tabs of the main scene, with the numbers that callers pass. */
export const MainTab = { home: 0, feed: 1, inbox: 2, wallet: 3, pay: 4 } as const;
export type MainTab = (typeof MainTab)[keyof typeof MainTab];

/** What the main scene shows first. A deep link sets the flag of its keyword, which the home tab follows. */
export interface MainParams extends Omit<DeepLinkParams, 'feedPage' | 'value_id'> {
  /** The number of the tab, as in `walletPage`, `inboxPage` and `feedPage`. */
  payPage?: number;
  selectedPayTab?: number;
  walletPage?: number;
  showQuerlsTransaction?: number;
  inboxPage?: number;
  selectedInboxTab?: number;
  feedPage?: number;
  /** The business that the pay or feed tab shows, or the value of a deep link. */
  value_id?: string | number;
}

interface WebParams {
  title?: string;
  url: string;
  /** Names the caller. The application never reads it. */
  isFrom?: string;
  /** Called after the user has closed the page with its button. */
  handleGetAvailableGames?: () => void;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    main: MainParams;
    web: WebParams;
    CMSPages: WebParams;
    gridListPage: { selectedNavigation: NavigationItem };
    morePage: { app_id_value?: number };
    editHomeScreen: { reloadScreen?: () => void };
  }
}
