import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { Colors } from '#/components/theme';

interface Props {
  onContinue: () => void;
  onClose: () => void;
}

/** Asks before a subscription is cancelled. */
export function CancelNotice({ onContinue, onClose }: Props) {
  return (
    <NoticeCard
      visible
      onClose={onClose}
      heading="WHOA THERE..."
      message="You're about to cancel this subscription. You won't receive a refund on your initial purchase. You can join again whenever you want to. Continue?"
      emphasis="heading"
      badge={<TriangleAlert size={40} color={Colors.BLACK} />}
      buttons={[
        { label: 'BACK', kind: 'outline', onPress: onClose },
        { label: 'CONTINUE', onPress: onContinue },
      ]}
    />
  );
}
