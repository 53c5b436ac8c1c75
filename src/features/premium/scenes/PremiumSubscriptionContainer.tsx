import { Screen } from '#/components/layout/Screen';
import type { Dispatch } from '#/core/data/operation';
import { useApp } from '#/core/user/appContext';
import { usePackageChoice } from '../packages/usePackageChoice';
import type { PremiumPackage } from '../records';
import { getPremiumPaymentInfoModal } from '../slices/premiumSubscription';

/** The scene where a user buys a premium membership. */
export default function PremiumSubscriptionContainer() {
  const { token, business } = useApp();
  const priceIt =
    ({ id }: PremiumPackage) =>
    async (dispatch: Dispatch) => {
      const outcome = await dispatch(getPremiumPaymentInfoModal(id, business.id, token));
      return outcome.kind === 'ok' ? { kind: outcome.kind, data: outcome.data.checkout } : outcome;
    };
  const { content, ...frame } = usePackageChoice(priceIt);
  return (
    <Screen title="Premium Subscription" {...frame}>
      {content}
    </Screen>
  );
}
