export { RedeemCode } from './RedeemCode';
export { getNavigationFromSelectedGroup } from './slices/editHomeScreen';
