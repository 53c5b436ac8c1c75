import { StyleSheet } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { isInMauritius, isInNamibia } from '#/core/user/market';

/** Opens the choice of the country. Only for users outside Namibia and Mauritius. */
export function MarketSwitch({ color, onPress }: { color: string; onPress: () => void }) {
  const app = useApp();
  const flag = app.userAccountStatus?.app_country_image;
  if (isInMauritius(app) || isInNamibia(app)) return null;
  return (
    <Touchable aria-label="Switch country" onPress={onPress} style={styles.row}>
      {flag && <Picture source={flag} round={25} />}
      <Text style={[styles.pill, { borderColor: color }]}>SWITCH</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'flex-end',
    // Moves up, since the white area below the banners starts higher on this side.
    marginTop: -12,
    marginRight: 20,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  pill: {
    ...CommonStyles.heeboMedium,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 13,
    fontSize: 12,
    lineHeight: 22,
    backgroundColor: Colors.WHITE,
  },
});
