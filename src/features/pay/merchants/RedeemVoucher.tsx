import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { useSearch } from '#/components/fields/useSearch';
import { FooterClose } from '#/components/layout/FooterClose';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { MineVoucherCard, useHeldVoucher, useNameSearch } from '#/features/wallet/widgets';
import type { MerchantDetail } from '../records';
import { claimUserVoucher, getBusinessUserVoucher } from '../slices/scanner';

interface Props {
  merchant: MerchantDetail;
  onClose: () => void;
}

/** The vouchers that the user can redeem at a merchant. */
export function RedeemVoucher({ merchant: { business_id }, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { search, button, field } = useSearch();
  const pager = usePager(1, () => dispatch(getBusinessUserVoucher({ business_id }, token)), business_id);
  const found = useNameSearch(pager, search);
  const { redeem, isRedeeming, dialogs } = useHeldVoucher(pager, claimUserVoucher);

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Redeem Vouchers"
      background={Colors.LIST_GROUND}
      action={button}
      isBusy={isRedeeming}
      footer={<FooterClose handleModal={onClose} />}
    >
      {field}
      <Text role="heading" style={styles.heading}>
        Please tap to choose a voucher
      </Text>
      <PagedList
        pager={found}
        empty="No vouchers found"
        renderRow={voucher => <MineVoucherCard item={voucher} place="business" onOpen={redeem} />}
      />
      {dialogs}
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  heading: { ...CommonStyles.heeboMedium, paddingTop: 16, fontSize: 16, textAlign: 'center' },
});
