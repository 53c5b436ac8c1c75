import { useSlice } from '#/core/store';
import { useNews } from '../shell/useNews';
import { CodeRedeemedModal } from './CodeRedeemedModal';
import { RedeemModal } from './RedeemModal';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** The user has read what the code brought. */
  onRedeemed?: () => void;
}

/** Takes a promo code and tells what it brought. Keep it mounted, and what was typed stays. */
export function RedeemCode({ visible, onClose, onRedeemed }: Props) {
  const [redeemed, setRedeemedSeen] = useNews(useSlice('menu').userRedeemCodeSuccess);
  const finish = () => {
    setRedeemedSeen();
    onRedeemed?.();
  };
  return (
    <>
      <RedeemModal visible={visible} onClose={onClose} />
      {redeemed && <CodeRedeemedModal answer={redeemed} onClose={finish} />}
    </>
  );
}
