import { use } from 'react';
import { Screen } from '#/components/layout/Screen';
import { SceneContext } from '#/core/navigation/back';
import { HeldVouchers } from '../vouchers/HeldVouchers';

/** The user's vouchers. As a tab of the wallet it has no header. */
export default function MyVouchersContainer() {
  const isScene = use(SceneContext)?.key === 'myVouchers';
  return (
    <Screen title="My Vouchers" plain header={isScene ? undefined : null}>
      <HeldVouchers place="wallet" />
    </Screen>
  );
}
