export { loadNavigation } from './loadHome';
export { getQuerlsBalance } from './slices/home';
export { useBalance } from './useBalance';
