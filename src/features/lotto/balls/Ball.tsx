import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

interface Props {
  number: number | string;
  size: number;
  isPowerball?: boolean;
  /** Draws only an outline, for a number that isn't chosen. */
  isHollow?: boolean;
}

export const POWERBALL = '#15803D';

export function Ball({ number, size, isPowerball = false, isHollow = false }: Props) {
  const { business } = useApp();
  const color = isPowerball ? POWERBALL : business.color_main_hex;
  const disc = {
    width: size,
    height: size,
    borderRadius: size / 2,
    borderColor: color,
    backgroundColor: isHollow ? Colors.WHITE : color,
  };
  return (
    <View style={[styles.disc, disc]}>
      <Text style={[styles.number, { fontSize: size * 0.4, color: isHollow ? color : Colors.WHITE }]}>
        {number}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', borderWidth: 1.5 },
  number: CommonStyles.heeboBold,
});
