export { homeBusiness, loadNavigation } from './loadHome';
export { RedeemCode } from './RedeemCode';
export { getNavigationFromSelectedGroup } from './slices/editHomeScreen';
export { getQuerlsBalance } from './slices/home';
