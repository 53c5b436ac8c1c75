import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { CoverDialog, Description } from '../CoverDialog';
import { type OfferKind, type OfferVoucher, type UserVoucher, VoucherKind } from '../records';
import { PriceBand } from './PriceBand';
import { discountedPrice, isAllowed, validity } from './rules';
import { VoucherCode } from './VoucherCode';

interface OfferProps {
  kind: OfferKind;
  voucher: OfferVoucher;
  /** Called when the user presses the button and is allowed to have the offer. */
  onGrab: (offer: OfferVoucher) => void;
}

interface HeldProps {
  kind: typeof VoucherKind.mine;
  voucher: UserVoucher;
  onRedeem: (voucher: UserVoucher) => void;
}

type Props = (OfferProps | HeldProps) & {
  /** True while the voucher is being grabbed or redeemed. */
  isBusy: boolean;
  onClose: () => void;
};

/** All details of a voucher, with a button to get it or to redeem it. */
export const VouchersDetailModal = (props: Props) =>
  props.kind === VoucherKind.mine ? <HeldVoucher {...props} /> : <Offer {...props} />;

function Offer({ kind, voucher, onGrab, ...dialog }: OfferProps & Omit<Props, keyof OfferProps>) {
  const { userAccountStatus } = useApp();
  const price = usePrice();
  const { is_user_premium: isMember } = voucher;
  const grab = () => {
    if (isAllowed(voucher, userAccountStatus)) onGrab(voucher);
    else notify.alert('Info', 'This voucher is available for premium members-only');
  };
  return (
    <CoverDialog
      {...dialog}
      name={voucher.name}
      headline={voucher.short_detail}
      cover={voucher.image_cover_name}
      logo={voucher.image_name}
    >
      <Description
        share={isMember ? 0.15 : 0.1}
        text={voucher.detail}
        note={validity(voucher.created_at, voucher.end_date)}
      />
      {isMember && (
        <View style={styles.earn}>
          <PremiumShield size={22} color={Colors.WHITE} />
          <Text style={styles.earnText}>
            {`EARN ${voucher.value_premium_save} QUERL$ ON THIS DEAL, PREMIUM!`}
          </Text>
        </View>
      )}
      <PriceBand
        was={price(voucher.value_was)}
        now={price(voucher.value_now)}
        discount={voucher.discount}
        isDark={isMember}
      />
      <FooterButton
        label={kind === VoucherKind.gift ? 'GIFT THIS VOUCHER' : 'GRAB THIS VOUCHER'}
        onPress={grab}
      />
    </CoverDialog>
  );
}

function HeldVoucher({ voucher, onRedeem, ...dialog }: HeldProps & Omit<Props, keyof HeldProps>) {
  const price = usePrice();
  const { value_nad, discount } = voucher;
  const prices = value_nad !== null &&
    value_nad > 0 && { was: price(value_nad), now: price(discountedPrice({ value_nad, discount })) };
  return (
    <CoverDialog
      {...dialog}
      name={voucher.name}
      headline={voucher.business_name}
      cover={voucher.image_name}
      logo={voucher.business_image_name}
      action={
        <Button label="REDEEM" kind="primary" onPress={() => onRedeem(voucher)} style={styles.redeem} />
      }
    >
      <Description
        share={0.11}
        text={voucher.detail}
        note={validity(voucher.created_at, voucher.expire_date)}
      />
      <PriceBand {...prices} discount={discount} />
      <VoucherCode voucherId={voucher.id} kind="Velmo Utility Voucher" issuer="Redeem with Supplier" />
    </CoverDialog>
  );
}

const styles = StyleSheet.create({
  earn: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 10,
    backgroundColor: Colors.BLACK,
  },
  earnText: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 12, color: Colors.WHITE },
  redeem: { minWidth: 180 },
});
