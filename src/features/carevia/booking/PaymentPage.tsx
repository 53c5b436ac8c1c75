import { useRef } from 'react';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { notify } from '#/core/notify';

interface Props {
  url: string;
  onOutcome: (hasSucceeded: boolean) => void;
  /** The user gives up; whatever the page did stays done. */
  onClose: () => void;
}

/** Where a consultation is paid. The page tells the outcome by its title alone. */
export function PaymentPage({ url, onOutcome, onClose }: Props) {
  const hasEnded = useRef(false);
  // In a tab of its own the page couldn't tell its outcome.
  const { turn, again } = usePageControls();
  const hear = (title: string) => {
    if (hasEnded.current || (title !== 'payment-success' && title !== 'payment-failed')) return;
    hasEnded.current = true;
    onOutcome(title === 'payment-success');
  };
  const leave = async () => {
    const isSure = await notify.confirm('Close', 'Are you sure?', 'Yes', 'No');
    if (isSure && !hasEnded.current) onClose();
  };
  return (
    <ModalScreen
      visible
      title="Payment"
      onClose={leave}
      action={again}
      footer={<FooterButton label="CLOSE" onPress={leave} />}
    >
      <WebPage key={turn} url={url} isPrivate onTitle={hear} />
    </ModalScreen>
  );
}
