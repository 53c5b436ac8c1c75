import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { FooterButton } from '#/components/layout/FooterButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { AppConfig } from '#/core/config';
import { formatPrice } from '#/core/money';
import { router } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { getQrImage } from '#/features/wallet';
import { Band, CoverDialog, Description, PriceBand, validity } from '#/features/wallet/widgets';
import type { ChatVoucher } from '../records';

interface Props {
  voucher: ChatVoucher;
  isBusy: boolean;
  onGrab: (voucher: ChatVoucher) => void;
  onClose: () => void;
}

/** An offer to grab or, where the user holds the voucher, the code that redeems it. */
export function VoucherModal({ voucher, isBusy, onGrab, onClose }: Props) {
  const { account, selectedCountry } = useApp();
  const symbol = selectedCountry?.currency_symbol ?? '';
  const isOffer = voucher.is_gift_voucher === 0;
  const isMember = Boolean(account?.premium_member);

  const grab = () => {
    if (voucher.is_premium && !isMember) router.open('premiumSubscription');
    else onGrab(voucher);
  };
  const upgrade = () => {
    onClose();
    router.open('premiumSubscription');
  };

  return (
    <CoverDialog
      name={voucher.name}
      headline={voucher.business_name}
      cover={voucher.image_cover_name}
      logo={voucher.image_name}
      isBusy={isBusy}
      onClose={onClose}
      after={
        isOffer &&
        !isMember && <Upgrade saving={`${symbol}\u00a0${voucher.value_premium_save}`} onPress={upgrade} />
      }
    >
      <Description
        share={voucher.is_user_premium ? 0.15 : 0.1}
        lines={[voucher.detail, validity(voucher.created_at, voucher.end_date)]}
      />
      <PriceBand
        was={symbol + formatPrice(voucher.value_was)}
        now={symbol + formatPrice(voucher.value_now)}
        discount={voucher.discount_percentage}
      />
      {isOffer ? <FooterButton label="GRAB THIS VOUCHER" onPress={grab} /> : <Code voucherId={voucher.id} />}
    </CoverDialog>
  );
}

/** Asks for the code of this one voucher: any other would redeem the wrong one. */
function Code({ voucherId }: { voucherId: number }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const qr = useLoad(() => dispatch(getQrImage(token, voucherId)), voucherId);
  return (
    <>
      <Text style={styles.present}>Present this QR to redeem your voucher.</Text>
      <View style={styles.code}>
        <Loaded record={qr}>
          {address => <Picture source={address} fit="contain" label="QR code" style={styles.qr} />}
        </Loaded>
      </View>
      <Band>
        <Text style={styles.issuer}>Velmo Voucher</Text>
        <View style={styles.line} />
        <Text style={[styles.issuer, styles.company]}>
          {`Issued, owner & distributed by ${AppConfig.VOUCHER_ISSUER}`}
        </Text>
      </Band>
    </>
  );
}

function Upgrade({ saving, onPress }: { saving: string; onPress: () => void }) {
  const { color_main_hex } = useApp().business;
  return (
    <View style={[styles.upgrade, { backgroundColor: color_main_hex }]}>
      <PremiumShield size={40} color={Colors.ACCENT} />
      <Text style={styles.question}>DID YOU KNOW?</Text>
      <Text style={styles.answer}>
        {`As a Premium Member you could save an Extra ${saving} on this Deal!`}
      </Text>
      <Button label="UPGRADE TO PREMIUM" onPress={onPress} />
    </View>
  );
}

const CODE = 150;

const styles = StyleSheet.create({
  present: { padding: 12, fontSize: 13, textAlign: 'center' },
  code: { minHeight: CODE + 12, alignItems: 'center' },
  qr: { width: CODE, height: CODE, backgroundColor: Colors.WHITE },
  issuer: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.WHITE },
  company: { flex: 1, fontSize: 11 },
  line: { width: 1, alignSelf: 'stretch', backgroundColor: Colors.WHITE },
  upgrade: {
    width: '90%',
    maxWidth: 400,
    marginTop: 16,
    padding: 16,
    gap: 8,
    alignItems: 'center',
    borderRadius: 14,
  },
  question: { ...CommonStyles.heeboBold, fontSize: 17, color: Colors.WHITE },
  answer: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: Colors.WHITE },
});
