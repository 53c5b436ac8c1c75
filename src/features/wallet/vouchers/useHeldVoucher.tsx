import { useState } from 'react';
import { RedeemSuccessModal } from '#/components/dialogs/RedeemSuccessModal';
import { useApp } from '#/core/appContext';
import { announce, useChanges } from '#/core/changes';
import { AppConfig } from '#/core/config';
import type { PagerView } from '#/core/pager';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { UserVoucher } from '../records';
import { claimUserVoucher } from '../slices/vouchers';

/**
 * Leads from a list of held vouchers to the redemption of one, wherever it is listed. The screen draws
 * `success`, and shows the chosen `voucher` in its own way.
 */
export function useHeldVoucher(
  { rows, change, refresh }: PagerView<UserVoucher>,
  claim: typeof claimUserVoucher = claimUserVoucher,
) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [chosen, setChosen] = useState<UserVoucher | null>(null);
  const [isRedeemed, setRedeemed] = useState(false);
  useChanges(['vouchers'], refresh);

  const [redeem, isRedeeming] = useSubmit(async ({ id }: UserVoucher) => {
    const request = { user_voucher_id: id, app_name: AppConfig.APP_NAME, app_id: AppConfig.APP_ID };
    const outcome = await dispatch(claim(request, token));
    if (outcome.kind === 'ok') {
      change(held => held.filter(voucher => voucher.id !== id));
      setRedeemed(true);
    }
    // It may have been redeemed all the same: only the platform can tell.
    if (outcome.kind === 'failed' || outcome.kind === 'refused') await dispatch(announce(['vouchers']));
  });

  const isHeld = rows.some(({ id }) => id === chosen?.id);
  return {
    /** Gone as soon as the user doesn't hold it any more. */
    voucher: isHeld || isRedeeming ? chosen : null,
    choose: setChosen,
    close: () => setChosen(null),
    redeem,
    isRedeeming,
    success: <RedeemSuccessModal showSuccessModal={isRedeemed} handleShowSuccessModal={setRedeemed} />,
  };
}
