import { router } from '#/core/navigation/router';
import type { CheckoutSceneParams } from './productTypes';

export { checkFirstText, PaymentAttempts, whereToCheck } from './paymentAttempts';
export type { CheckoutProductType, CheckoutSceneParams } from './productTypes';
export type { CheckoutCartRow, SavedCard, WalletAccount } from './records';
export { usePaymentMethods } from './usePaymentMethods';

/** Opens the scene in which every purchase is paid. The platform must have priced the cart before. */
export const openCheckout = (purchase: CheckoutSceneParams): void => router.open('checkout', purchase);
