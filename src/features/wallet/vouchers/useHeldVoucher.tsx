import { useState } from 'react';
import { RedeemSuccessModal } from '#/components/dialogs/RedeemSuccessModal';
import { useReloadOnChange } from '#/core/data/changes';
import type { PagerView } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import type { UserVoucher } from '../records';
import { claimUserVoucher } from '../slices/vouchers';
import { ConfirmationModal } from './ConfirmationModal';

/**
 * Redeems one of the user's vouchers after a confirmation. The scene has to render `dialogs` above the
 * details of the voucher.
 */
export function useHeldVoucher(
  { rows, change, refresh }: PagerView<UserVoucher>,
  claim: typeof claimUserVoucher = claimUserVoucher,
) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [toConfirm, setToConfirm] = useState<UserVoucher | null>(null);
  /** The voucher in the success dialog. The user may have opened another one before the response arrived. */
  const [redeemed, setRedeemed] = useState<UserVoucher | null>(null);
  const isStillOpen = useStillOpen();
  useReloadOnChange(['vouchers'], refresh);

  const [redeemNow, isRedeeming] = useSubmit(async (voucher: UserVoucher) => {
    const { id } = voucher;
    const request = { user_voucher_id: id, app_name: AppConfig.APP_NAME, app_id: AppConfig.APP_ID };
    const outcome = await dispatch(claim(request, token));
    if (outcome.kind === 'ok') {
      change(current => current.filter(other => other.id !== id));
      // If the user has left the list, an alert shows instead: the cashier has to see that it worked.
      if (isStillOpen()) setRedeemed(voucher);
      else notify.alert('Success!', `Your voucher has been redeemed: ${voucher.name}`);
    }
  });

  const isHeld = (voucher: UserVoucher) => rows.some(({ id }) => id === voucher.id);
  const close = () => setToConfirm(null);
  const confirm = () => {
    close();
    if (toConfirm) redeemNow(toConfirm);
  };
  return {
    isHeld,
    /** Asks for confirmation first. */
    redeem: setToConfirm,
    isRedeeming,
    dialogs: (
      <>
        <ConfirmationModal
          showConfirmationModal={toConfirm !== null && isHeld(toConfirm)}
          onClose={close}
          onRedeem={confirm}
        />
        <RedeemSuccessModal
          showSuccessModal={redeemed !== null}
          name={redeemed?.name}
          handleShowSuccessModal={() => setRedeemed(null)}
        />
      </>
    ),
  };
}
