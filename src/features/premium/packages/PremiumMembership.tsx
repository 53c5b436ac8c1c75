// No scene opens this modal: only the gallery shows it.
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { useApp } from '#/core/user/appContext';
import { grabPackage } from '../slices/premiumSubscription';
import { usePackageChoice } from './usePackageChoice';

interface Props {
  showPremiumSubscriptionModal: boolean;
  /** Called with false to close. */
  setShowPremiumSubscriptionModal: (show: boolean) => void;
}

/** The choice of premium packages as a dialog over any scene. */
export function PremiumMembership({ showPremiumSubscriptionModal, ...picker }: Props) {
  return showPremiumSubscriptionModal ? <Picker {...picker} /> : null;
}

function Picker({ setShowPremiumSubscriptionModal }: Omit<Props, 'showPremiumSubscriptionModal'>) {
  const { token } = useApp();
  const close = () => setShowPremiumSubscriptionModal(false);
  const { content, ...frame } = usePackageChoice(({ id }) => grabPackage(id, token), close);
  return (
    <ModalScreen visible title="Premium Subscription" onClose={close} {...frame}>
      {content}
    </ModalScreen>
  );
}
