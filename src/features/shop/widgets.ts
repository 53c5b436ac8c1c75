export { BusinessMapModal } from './BusinessMapModal';
