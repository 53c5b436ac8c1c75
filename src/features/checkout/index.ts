import { router } from '#/core/router';
import type { CheckoutSceneParams } from './productTypes';

export type { CheckoutProductType, CheckoutSceneParams } from './productTypes';
export type { CheckoutCartRow, SavedCard, WalletAccount } from './records';
export { lookFirst, PaymentAttempts, placeOf } from './unsettledPayment';
export { usePaymentMethods } from './usePaymentMethods';

/** Where every purchase is paid, once the platform has priced it. */
export const openCheckout = (purchase: CheckoutSceneParams): void => router.open('checkout', purchase);
