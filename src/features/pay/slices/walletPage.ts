/** The same reducer under a second key. Both follow the same requests, so they hold the same cards. */
export {
  getPaymentCards,
  PaymentMethodsReducer as WalletPageReducer,
  removePaymentCard,
} from '#/features/checkout/slices/paymentMethods';
