import { LinearGradient } from 'expo-linear-gradient';
import Coins from 'lucide-react-native/icons/coins';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useSlice } from '#/core/data/store';
import { formatCoins } from '#/core/formats/money';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import { Balance } from './menu/Balance';

interface Props {
  onAvatar: () => void;
  onCoins: () => void;
}

/** Greets the user and shows the coins. */
export function HomeHeader({ onAvatar, onCoins }: Props) {
  const app = useApp();
  const { top } = useSafeAreaInsets();
  const { name, image_name } = app.account ?? {};
  return (
    <View style={[styles.row, { marginTop: top }]}>
      <Touchable aria-label="My badge" onPress={onAvatar} style={styles.touch}>
        <Picture
          source={image_name}
          transformation="c_fill,h_180,w_180"
          subject="profile"
          round={50}
          style={styles.avatar}
        />
      </Touchable>
      <Text role="heading" numberOfLines={1} style={styles.greeting}>
        {`Hello ${name ?? ''}`}
      </Text>
      {!isInMauritius(app) && <CoinPill onPress={onCoins} />}
    </View>
  );
}

function CoinPill({ onPress }: { onPress: () => void }) {
  const { querlsBalance } = useSlice('menu');
  const label = querlsBalance === null ? 'My coins' : `My coins: ${formatCoins(querlsBalance)}`;
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.touch}>
      <LinearGradient colors={['#505050', '#010101']} start={[0, 0]} end={[1, 0]} style={styles.pill}>
        <Coins size={18} color={Colors.ACCENT} />
        <Balance color={Colors.WHITE} style={styles.balance} />
      </LinearGradient>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { height: 66, paddingHorizontal: 20, flexDirection: 'row', alignItems: 'center', gap: 12 },
  touch: { minHeight: 44, justifyContent: 'center', borderRadius: 25 },
  avatar: {
    borderWidth: 3,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.GREY_1,
  },
  greeting: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 17, color: Colors.WHITE },
  pill: {
    height: 36,
    minWidth: 84,
    paddingHorizontal: 12,
    borderRadius: 18,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  balance: { ...CommonStyles.heeboMedium, fontSize: 15 },
});
