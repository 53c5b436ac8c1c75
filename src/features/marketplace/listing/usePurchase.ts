import { useApp } from '#/core/appContext';
import { isUnsent } from '#/core/operation';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { openCheckout } from '#/features/checkout';
import { type buyProduct, payListing } from '../requests/listings';

/** Checkout's title for what isn't a fee. */
export const PURCHASE = 'MarketPlace Direct';

/** Has a purchase priced and leads on to checkout, unless the user has left; resolves with how that ended. */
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
    // Without a connection nothing was sent, and nobody has refused it.
    return isUnsent(outcome) ? 'failed' : outcome.kind;
  });
}

/**
 * Leads to checkout with the fee of a listing, which is published once that is paid: `payFee(id, businessId)`.
 * Whoever has just created a listing ends there too.
 */
export function useListingFee() {
  const { token } = useApp();
  const [buy, isBusy] = usePurchase();
  const payFee = (id: number, businessId: number | string) =>
    buy(payListing(token, id, businessId), 'PAY LISTING');
  return [payFee, isBusy] as const;
}
