export { homeBusiness, loadNavigation } from './loadHome';
export { getNavigationFromSelectedGroup } from './slices/editHomeScreen';
export { getQuerlsBalance } from './slices/home';
