export { RedeemCode } from './menu/RedeemCode';
