export { loadNavigation } from './loadHome';
export { getQuerlsBalance } from './slices/home';
