export type { DeepLinkFlag, DeepLinkParams } from './deepLink';
