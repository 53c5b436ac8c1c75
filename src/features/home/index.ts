export { RedeemCode } from './RedeemCode';
