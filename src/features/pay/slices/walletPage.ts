/** Holds the same cards and follows the same requests: what changes one changes both. */
export {
  getPaymentCards,
  PaymentMethodsReducer as WalletPageReducer,
  removePaymentCard,
} from '#/features/checkout/slices/paymentMethods';
