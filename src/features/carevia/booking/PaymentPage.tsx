import { useRef } from 'react';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { useCovered } from '#/core/navigation/useCovered';
import { notify } from '#/core/notices/notify';

interface Props {
  url: string;
  onOutcome: (hasSucceeded: boolean) => void;
  /**
   * Called when the user closes the page before it reports an outcome. The payment may still have gone
   * through, unless `hasLoaded` is false: then the page never loaded.
   */
  onClose: (hasLoaded: boolean) => void;
}

/** The web page on which a consultation is paid. It reports the outcome only through its title. */
export function PaymentPage({ url, onOutcome, onClose }: Props) {
  const hasEnded = useRef(false);
  /** Whether the page has loaded; null until that is known. */
  const hasLoaded = useRef<boolean | null>(null);
  // Without `openButton`, because the title of a page in a new tab can't be read.
  const { turn, reloadButton } = usePageControls();
  const handleTitle = (title: string) => {
    if (hasEnded.current || (title !== 'payment-success' && title !== 'payment-failed')) return;
    hasEnded.current = true;
    onOutcome(title === 'payment-success');
  };
  const handleLoaded = (hasFailed: boolean) => {
    hasLoaded.current ||= !hasFailed;
  };
  useCovered(() => void notify.toast('Go back to finish your payment.'));
  const leave = async () => {
    const isSure = await notify.confirm('Close', 'Are you sure?', 'Yes', 'No');
    if (isSure && !hasEnded.current) onClose(hasLoaded.current !== false);
  };
  return (
    <ModalScreen
      visible
      title="Payment"
      onClose={leave}
      action={reloadButton}
      footer={<FooterButton label="CLOSE" onPress={leave} />}
    >
      <WebPage key={turn} url={url} isPrivate onTitle={handleTitle} onLoaded={handleLoaded} />
    </ModalScreen>
  );
}
