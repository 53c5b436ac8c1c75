import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { icons } from '../artwork/icons';
import { Button } from '../Button';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { tagNames } from './TagPicker';

interface Props {
  towns: FilterTag[];
  onTowns: () => void;
  onFilters: () => void;
}

/** The bar below a list: shows the chosen towns, and opens the pickers for towns and other filters. */
export function FilterBar({ towns, onTowns, onFilters }: Props) {
  const { color_main_hex } = useApp().business;
  const { bottom } = useSafeAreaInsets();
  const names = tagNames(towns) || 'LOCATION';
  return (
    <View style={[styles.bar, { backgroundColor: color_main_hex, paddingBottom: 3 + bottom }]}>
      <Touchable aria-label={`Location: ${names}`} onPress={onTowns} style={styles.towns}>
        <View style={styles.circle}>
          <icons.directions size={15} color={Colors.BLACK} />
        </View>
        <Text numberOfLines={1} style={styles.names}>
          {names}
        </Text>
        <ChevronDown size={18} color={Colors.WHITE} />
      </Touchable>
      <Button label="FILTERS" kind="outline" color={Colors.WHITE} small onPress={onFilters} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 50,
    paddingTop: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  towns: { maxWidth: '50%', minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  circle: {
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  names: { ...CommonStyles.heeboBold, flexShrink: 1, fontSize: 14, color: Colors.WHITE },
});
