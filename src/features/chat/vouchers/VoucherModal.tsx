import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/formats/money';
import { router } from '#/core/navigation/router';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import { CoverDialog, Description, PriceBand, VoucherCode, validity } from '#/features/wallet/widgets';
import type { ChatVoucher } from '../records';

interface Props {
  voucher: ChatVoucher;
  isBusy: boolean;
  onGrab: (voucher: ChatVoucher) => void;
  onClose: () => void;
}

/** An offer to grab or, if the user already has the voucher, the code to redeem it. */
export function VoucherModal({ voucher, isBusy, onGrab, onClose }: Props) {
  const { account, selectedCountry } = useApp();
  const symbol = selectedCountry?.currency_symbol ?? '';
  const written = (value: number | null) => (value === null ? '' : symbol + formatPrice(value));
  const isOffer = voucher.is_gift_voucher === 0;
  const isMember = isPremiumAccount(account);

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
        text={voucher.detail}
        note={validity(voucher.created_at, voucher.end_date)}
      />
      <PriceBand
        was={written(voucher.value_was)}
        now={written(voucher.value_now)}
        discount={voucher.discount_percentage}
      />
      {isOffer ? (
        <FooterButton label="GRAB THIS VOUCHER" onPress={grab} />
      ) : (
        <VoucherCode
          voucherId={voucher.id}
          kind="Velmo Voucher"
          issuer={`Issued, owner & distributed by ${AppConfig.VOUCHER_ISSUER}`}
        />
      )}
    </CoverDialog>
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

const styles = StyleSheet.create({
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
