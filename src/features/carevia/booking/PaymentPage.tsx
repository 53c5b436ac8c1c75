import { useRef } from 'react';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { notify } from '#/core/notify';
import { useCovered } from '#/core/useCovered';

interface Props {
  url: string;
  onOutcome: (hasSucceeded: boolean) => void;
  /** The user gives up; whatever the page did stays done. A page that couldn't be loaded did nothing. */
  onClose: (wasThere: boolean) => void;
}

/** Where a consultation is paid. The page tells the outcome by its title alone. */
export function PaymentPage({ url, onOutcome, onClose }: Props) {
  const hasEnded = useRef(false);
  /** Null until it is known. */
  const isThere = useRef<boolean | null>(null);
  // In a tab of its own the page couldn't tell its outcome.
  const { turn, again } = usePageControls();
  const hear = (title: string) => {
    if (hasEnded.current || (title !== 'payment-success' && title !== 'payment-failed')) return;
    hasEnded.current = true;
    onOutcome(title === 'payment-success');
  };
  const handleLoaded = (hasFailed: boolean) => {
    isThere.current ||= !hasFailed;
  };
  useCovered(() => void notify.toast('Your payment still waits for you.'));
  const leave = async () => {
    const isSure = await notify.confirm('Close', 'Are you sure?', 'Yes', 'No');
    if (isSure && !hasEnded.current) onClose(isThere.current !== false);
  };
  return (
    <ModalScreen
      visible
      title="Payment"
      onClose={leave}
      action={again}
      footer={<FooterButton label="CLOSE" onPress={leave} />}
    >
      <WebPage key={turn} url={url} isPrivate onTitle={hear} onLoaded={handleLoaded} />
    </ModalScreen>
  );
}
