import { useState } from 'react';
import { CodeCard } from '#/components/dialogs/CodeCard';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useApp } from '#/core/user/appContext';
import { userRedeemCode } from '../slices/menu';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Asks for a promo code. The typed code is kept while the dialog is hidden. */
export function RedeemModal({ visible, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [code, setCode] = useState<string | null>(null);

  const [redeem, isRedeeming] = useSubmit(async () => {
    const outcome = await dispatch(userRedeemCode({ code }, token));
    if (outcome.kind !== 'ok') return;
    // The user may have typed another code meanwhile.
    setCode(current => (current === code ? null : current));
    onClose();
  });

  return (
    <CodeCard
      visible={visible}
      label="Redeem a code"
      title="Enter code to redeem"
      placeholder="Empty"
      code={code ?? ''}
      onChange={setCode}
      onRedeem={redeem}
      isRedeeming={isRedeeming}
      onClose={onClose}
    />
  );
}
