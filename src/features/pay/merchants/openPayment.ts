import { openCheckout } from '#/features/checkout';
import type { MerchantPaymentInfo } from '../records';

interface Details {
  merchantBusinessId: number;
  cashback?: number | string | null;
  reference?: string | null;
}

/** Opens checkout for a payment that the platform has priced. */
export const openPayment = (
  title: string,
  { data: product, checkout: cart }: MerchantPaymentInfo,
  details: Details,
): void => openCheckout({ title, productType: product.product_type, product, cart, ...details });
