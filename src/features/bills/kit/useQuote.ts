import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { type CheckoutSceneParams, openCheckout } from '#/features/checkout';
import type { VasCheckoutInfo } from '../records';
import type { getAirtimePaymentInfo } from '../slices/airtimeAndData';

type Quote = ReturnType<typeof getAirtimePaymentInfo>;

/** Has a bill priced and leads on to checkout; resolves with whether it did. */
export function useQuote() {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  return useSubmit(async (quote: Quote, purchaseOf: (info: VasCheckoutInfo) => CheckoutSceneParams) => {
    const outcome = await dispatch(quote);
    if (outcome.kind !== 'ok' || !isStillHere()) return false;
    openCheckout(purchaseOf(outcome.data));
    return true;
  });
}
