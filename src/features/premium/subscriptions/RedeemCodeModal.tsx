import { useState } from 'react';
import { CodeCard } from '#/components/dialogs/CodeCard';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { redeemCode } from '../slices/subscriptions';

/** Asks for a voucher code that contains a subscription. */
export function RedeemCodeModal({ onClose }: { onClose: () => void }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [code, setCode] = useState('');

  const [redeem, isRedeeming] = useSubmit(async () => {
    const outcome = await dispatch(redeemCode(code, token));
    if (outcome.kind !== 'ok') return;
    // If the user has closed this dialog meanwhile, `onClose` would close one that was opened since.
    if (isStillHere()) onClose();
    notify.alert('REDEEM', outcome.data.message);
  }, `code ${code}`);

  return (
    <CodeCard
      visible
      label="Redeem a voucher code"
      title="Redeem a voucher code"
      placeholder="ABC123"
      code={code}
      onChange={setCode}
      onRedeem={redeem}
      isRedeeming={isRedeeming}
      canRedeem={code !== ''}
      onClose={onClose}
    />
  );
}
