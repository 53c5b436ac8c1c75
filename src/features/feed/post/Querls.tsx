import { LinearGradient } from 'expo-linear-gradient';
import CircleDollarSign from 'lucide-react-native/icons/circle-dollar-sign';
import { StyleSheet } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

/** The platform's coin, which users give to posts. */
export const Coin: Icon = ({ size }) => (
  <CircleDollarSign size={size} color={Colors.GREY_4} fill={Colors.ACCENT} />
);

/** A reward in coins for answering a survey. */
export const Reward = ({ text }: { text: string }) => (
  <LinearGradient colors={[Colors.GREY_3, Colors.GREY_4]} style={styles.pill}>
    <Text style={styles.text}>{text}</Text>
    <Coin size={18} />
  </LinearGradient>
);

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 20,
  },
  text: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 13, color: Colors.WHITE },
});
