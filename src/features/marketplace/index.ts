export { useListingFee } from './listing/usePurchase';
