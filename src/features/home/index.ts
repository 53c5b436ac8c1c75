export { loadNavigation } from './loadHome';
export { RedeemCode } from './RedeemCode';
export { getQuerlsBalance } from './slices/home';
