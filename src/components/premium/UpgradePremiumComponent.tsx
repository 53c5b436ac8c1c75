import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '../artwork/PremiumShield';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';

interface Props {
  titleText?: string;
  descriptionText?: string;
  /** Called with true to show the premium promotion. */
  setShowGoPremiumModal: (show: boolean) => void;
}

/** The banner that leads to the premium promotion. */
export function UpgradePremiumComponent({ titleText, descriptionText, setShowGoPremiumModal }: Props) {
  return (
    <Touchable
      aria-label={titleText || 'Premium'}
      onPress={() => setShowGoPremiumModal(true)}
      style={styles.banner}
    >
      <View style={styles.badge}>
        <PremiumShield size={28} color={Colors.ACCENT_DARK} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{titleText}</Text>
        <Text style={styles.description}>{descriptionText}</Text>
      </View>
      <View style={styles.arrow}>
        <ChevronRight color={Colors.WHITE} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  banner: {
    minHeight: 80,
    marginBottom: 15,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 5,
    backgroundColor: Colors.BLACK,
  },
  badge: {
    width: 48,
    height: 48,
    marginHorizontal: 12,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  texts: { flex: 1 },
  title: { ...CommonStyles.heeboBold, fontSize: 14, color: Colors.WHITE },
  description: { fontSize: 12, color: Colors.WHITE },
  arrow: { width: 60, alignItems: 'center' },
});
