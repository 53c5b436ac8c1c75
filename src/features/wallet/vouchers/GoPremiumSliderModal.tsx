import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { StyleSheet } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';

const benefits = `1. Local Travel Gurus by your side for all your Holiday needs.
2. Medical Gurus on Standby 24/7 for your safety & concern
3. SOS Emergency & Roadside assist Trigger Button
4. Premium Local Travel Guides
5. Premium Local Audio Guides
6. Premium Local Video Explainer Review Guides
7.  Querl$ Rewards ( Earn & Spend Querl$ on anything )
8. Premium Local Pricing , Deal negotiating , Value added extras
9. Unlock Premium Grab Vouchers , Loyalty , Travel Tips on Feed

Go Premium valid for 30 Days`;

interface Props {
  /** `isUpgrading` is true if the user continues to the membership, and so leaves the current task. */
  onClose: (isUpgrading: boolean) => void;
}

/** The benefits of a premium membership, with buttons to get it or to read more. */
export function GoPremiumSliderModal({ onClose }: Props) {
  const upgrade = () => {
    onClose(true);
    router.open('premiumSubscription');
  };
  const compare = () => {
    onClose(false);
    router.open('comparePremium');
  };
  return (
    <ModalCard
      visible
      onClose={() => onClose(false)}
      label="Go Premium & Get"
      badge={<PremiumShield size={48} />}
      width={0.85}
    >
      <Text role="heading" style={styles.title}>
        {'Go Premium & Get'}
      </Text>
      <Text style={styles.benefits}>{benefits}</Text>
      <Button label="UPGRADE TO PREMIUM" kind="accent" onPress={upgrade} style={styles.button} />
      <Button
        label="NEED MORE INFO"
        kind="outline"
        icon={ArrowRight}
        onPress={compare}
        style={styles.button}
      />
      <Button label="I'LL THINK ABOUT IT" kind="plain" onPress={() => onClose(false)} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, fontSize: 20, textAlign: 'center' },
  benefits: { marginVertical: 12, fontSize: 13, lineHeight: 20, color: Colors.GREY_3 },
  button: { alignSelf: 'stretch', marginTop: 8 },
});
