export { parseDeepLink } from './deepLink';
export { loadNavigation } from './loadHome';
