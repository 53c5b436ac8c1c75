import { useSlice } from '#/core/data/store';
import { useNews } from '../shell/useNews';
import { CodeRedeemedModal } from './CodeRedeemedModal';
import { RedeemModal } from './RedeemModal';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Asks for a promo code and shows the result. Keep it mounted, so that a typed code isn't lost. */
export function RedeemCode({ visible, onClose }: Props) {
  const [redeemed, setRedeemedSeen] = useNews(useSlice('menu').userRedeemCodeSuccess);
  return (
    <>
      <RedeemModal visible={visible} onClose={onClose} />
      {redeemed && <CodeRedeemedModal response={redeemed} onClose={setRedeemedSeen} />}
    </>
  );
}
