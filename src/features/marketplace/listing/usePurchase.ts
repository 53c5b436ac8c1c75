import { isUnsent } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import { type buyProduct, payListing } from '../requests/listings';

/** Checkout's title for products and tickets. */
export const PURCHASE = 'MarketPlace Direct';

/** Requests a price and opens checkout, unless the user has left. Resolves with how the request ended. */
export function usePurchase() {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  return useSubmit(async (quote: ReturnType<typeof buyProduct>, title: string, quantity?: number) => {
    const outcome = await dispatch(quote);
    if (!isStillHere()) return 'left';
    if (outcome.kind === 'ok') {
      const { data: product, checkout: cart } = outcome.data;
      openCheckout({
        title,
        productType: product.product_type,
        product,
        cart,
        raffleQuantity: quantity ?? 1,
      });
    }
    // Without a connection nothing was sent. That is a failure, not a refusal by the platform.
    return isUnsent(outcome) ? 'failed' : outcome.kind;
  });
}

/**
 * Opens checkout for the fee of a listing, which is published after the payment: `payFee(id, businessId)`.
 * Used for a new listing and for an older one whose fee is still unpaid.
 */
export function useListingFee() {
  const { token } = useApp();
  const [buy, isBusy] = usePurchase();
  const payFee = (id: number, businessId: number | string) =>
    buy(payListing(token, id, businessId), 'PAY LISTING');
  return [payFee, isBusy] as const;
}
