import TicketCheck from 'lucide-react-native/icons/ticket-check';
import { NoticeCard } from '#/components/dialogs/NoticeCard';

interface Props {
  showConfirmationModal: boolean;
  onClose: () => void;
  onRedeem: () => void;
}

/** Asks for confirmation, because a redeemed voucher is used up, even if the user isn't at a till. */
export const ConfirmationModal = ({ showConfirmationModal, onClose, onRedeem }: Props) => (
  <NoticeCard
    visible={showConfirmationModal}
    onClose={onClose}
    heading="REDEEM NOTICE"
    message="Are you sure you would like to redeem this voucher?"
    emphasis="heading"
    badge={<TicketCheck size={36} />}
    buttons={[
      { label: 'CANCEL', kind: 'outline', onPress: onClose },
      { label: 'REDEEM', kind: 'primary', onPress: onRedeem },
    ]}
  />
);
