import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import type { PremiumPackage } from '../records';

interface Props {
  item: PremiumPackage;
  isChosen: boolean;
  onChoose: () => void;
}

export function PackageRow({ item, isChosen, onChoose }: Props) {
  const { business } = useApp();
  const price = usePrice();
  const { name, description, amount, image_name } = item;
  return (
    <Touchable
      role="radio"
      aria-label={name}
      aria-checked={isChosen}
      onPress={onChoose}
      style={[styles.row, isChosen && { borderColor: business.color_main_hex }]}
    >
      <Picture source={image_name} transformation="c_fill,h_300,w_300" style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.detail}>{description}</Text>
        <Text numberOfLines={1} style={styles.detail}>
          {price(amount)}
        </Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    ...CommonStyles.iosShadow,
    minHeight: 84,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  picture: { width: 56, height: 56, borderRadius: 8 },
  texts: { flex: 1, gap: 1 },
  name: { fontSize: 15 },
  detail: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 },
});
