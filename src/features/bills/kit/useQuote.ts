import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { type CheckoutSceneParams, openCheckout } from '#/features/checkout';
import type { VasCheckoutInfo } from '../records';
import type { getAirtimePaymentInfo } from '../slices/airtimeAndData';

type Quote = ReturnType<typeof getAirtimePaymentInfo>;

/** Requests the price of a bill and opens checkout; resolves with whether that worked. */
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
