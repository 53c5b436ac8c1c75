export { AccountCards } from './cards/AccountCards';
export { CardCarousel } from './cards/CardCarousel';
export { SavedCards } from './cards/SavedCards';
export { SelectCardModal } from './cards/SelectCardModal';
