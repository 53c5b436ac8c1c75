export { BusinessMapModal } from './BusinessMapModal';
export { CategoryStrip } from './directory/CategoryStrip';
