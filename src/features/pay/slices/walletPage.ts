/** Holds the same cards and follows the same requests: what changes one changes both. */
export { PaymentMethodsReducer as WalletPageReducer } from '#/features/checkout';
