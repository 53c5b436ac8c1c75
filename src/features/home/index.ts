export { loadNavigation } from './loadHome';
export { RedeemCode } from './menu/RedeemCode';
export { getQuerlsBalance } from './slices/home';
