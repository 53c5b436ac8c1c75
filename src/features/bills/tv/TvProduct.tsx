import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { DstvAccountItem } from '../records';

interface Props {
  item: DstvAccountItem;
  isChosen: boolean;
  onPress: () => void;
}

export function TvProduct({ item, isChosen, onPress }: Props) {
  const { business } = useApp();
  const { cart_name, image_name, amount, status } = item;
  const dot = { backgroundColor: status === 'Open' ? '#00FF2B' : '#FF0000' };
  return (
    <Touchable
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.card, isChosen && { borderColor: business.color_main_hex }]}
    >
      <Picture
        source={image_name}
        transformation="w_auto"
        fit="contain"
        subject="listing"
        style={styles.picture}
      />
      <View style={styles.texts}>
        <Text style={styles.name}>{cart_name}</Text>
        <Text>
          <Text style={styles.label}>AMOUNT: </Text>
          {amount}
        </Text>
        <View style={styles.status}>
          <Text>
            <Text style={styles.label}>STATUS: </Text>
            {status}
          </Text>
          <View style={[styles.dot, dot]} />
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 12,
    padding: 10,
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: 12,
    backgroundColor: Colors.GREY_1,
  },
  picture: { width: 72, height: 72, borderRadius: 8 },
  texts: { flex: 1, gap: 4 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16 },
  label: CommonStyles.heeboBold,
  status: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
