import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import type { DebitDay, SubscriptionItem } from '../records';
import { cancelSubscription, getSubscriptionsPaymentInfo } from '../slices/subscriptions';

interface Follow {
  /** Called just before checkout opens. */
  onPriced: () => void;
  /** Also called if no response came, when nobody knows whether the subscription is cancelled. */
  onCancelled: () => void;
}

/** Pays a subscription, for the first time or after its debit has failed, and cancels it. */
export function useSubscription(subscription: SubscriptionItem, appId: number, follow: Follow) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const { id, recurring } = subscription;

  const [pay, isPricing] = useSubmit(async (day?: DebitDay) => {
    const outcome = await dispatch(getSubscriptionsPaymentInfo(id, appId, recurring, day?.id ?? null, token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    follow.onPriced();
    openCheckout({
      title: 'Premium Membership',
      productType: 'subscription',
      product: subscription,
      cart: outcome.data.checkout,
      selected_date_id: day,
    });
  });

  const [cancel, isCancelling] = useSubmit(async () => {
    const outcome = await dispatch(cancelSubscription(id, appId, token));
    if (outcome.kind === 'ok')
      notify.alert('Cancel Subscription Success', outcome.data || 'This subscription is cancelled.');
    if (isStillHere() && (outcome.kind === 'ok' || outcome.kind === 'failed')) follow.onCancelled();
  });

  return { pay, cancel, isBusy: isPricing || isCancelling };
}
