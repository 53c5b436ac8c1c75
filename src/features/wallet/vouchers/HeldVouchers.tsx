import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { type UserVoucher, VoucherKind } from '../records';
import { getMyVouchers } from '../slices/myVouchers';
import { MineVoucherCard } from './MineVoucherCard';
import { useHeldVoucher } from './useHeldVoucher';
import { useNameSearch } from './useNameSearch';
import { VouchersDetailModal } from './VouchersDetailModal';

interface Props {
  place: 'list' | 'wallet';
  search?: string;
}

/** The user's vouchers. The details of each contain the QR code to redeem it. */
export function HeldVouchers({ place, search = '' }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, () => dispatch(getMyVouchers(token)));
  const found = useNameSearch(pager, search);
  const [shown, show] = useState<UserVoucher | null>(null);
  const { isHeld, redeem, isRedeeming, dialogs } = useHeldVoucher(pager);
  return (
    <View style={styles.ground}>
      <PagedList
        pager={found}
        empty="No vouchers found"
        renderRow={voucher => <MineVoucherCard item={voucher} place={place} onOpen={show} />}
      />
      {shown && (isHeld(shown) || isRedeeming) && (
        <VouchersDetailModal
          kind={VoucherKind.mine}
          voucher={shown}
          isBusy={isRedeeming}
          onRedeem={redeem}
          onClose={() => show(null)}
        />
      )}
      {dialogs}
    </View>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: Colors.LIST_GROUND } });
