// No scene opens this modal: only the gallery shows it.
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { openPaymentPage } from './openPaymentPage';

interface Props {
  /** The payment page. */
  url: string;
  onClose: () => void;
}

/** Confirms that coins were bought, and opens the payment page again. */
export function TopUpModal({ url, onClose }: Props) {
  const finish = () => {
    onClose();
    setTimeout(() => openPaymentPage(url), 100);
  };
  return (
    <NoticeCard
      visible
      heading="SUCCESS"
      message="Top-up completeed."
      buttons={[{ label: 'DONE', onPress: finish }]}
      onClose={onClose}
    />
  );
}
