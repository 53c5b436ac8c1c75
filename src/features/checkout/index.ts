import { router } from '#/core/router';
import type { CheckoutSceneParams } from './productTypes';
import type { AddCreditCardParams } from './records';

export type { CheckoutProductType, CheckoutSceneParams } from './productTypes';
export type { CheckoutCartRow, SavedCard, WalletAccount, WalletPaymentMethods } from './records';
export { getPaymentCards, PaymentMethodsReducer, removePaymentCard } from './slices/paymentMethods';

declare module '#/core/router' {
  interface SceneParams {
    checkout: CheckoutSceneParams;
    addCreditCard: AddCreditCardParams;
  }
}

/** Where every purchase is paid, once the platform has priced it. */
export const openCheckout = (purchase: CheckoutSceneParams): void => router.open('checkout', purchase);
