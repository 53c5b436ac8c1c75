import { useSlice } from '#/core/store';
import { useNews } from '../shell/useNews';
import { CodeRedeemedModal } from './CodeRedeemedModal';
import { RedeemModal } from './RedeemModal';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Takes a promo code and tells what it brought. Keep it mounted, and what was typed stays. */
export function RedeemCode({ visible, onClose }: Props) {
  const [redeemed, setRedeemedSeen] = useNews(useSlice('menu').userRedeemCodeSuccess);
  return (
    <>
      <RedeemModal visible={visible} onClose={onClose} />
      {redeemed && <CodeRedeemedModal answer={redeemed} onClose={setRedeemedSeen} />}
    </>
  );
}
