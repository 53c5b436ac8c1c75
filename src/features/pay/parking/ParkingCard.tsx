import { Pressable, StyleSheet } from 'react-native';
import { Picture } from '#/components/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { ParkingLocation } from '../records';

interface Props {
  location: ParkingLocation;
  onPress: () => void;
}

export function ParkingCard({ location: { name, image_name }, onPress }: Props) {
  return (
    <Pressable
      role="button"
      aria-label={name}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <Picture source={image_name} transformation="w_auto,q_auto" subject="business" style={styles.picture} />
      <Text style={styles.name}>{name}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    minHeight: 110,
    marginBottom: 16,
    flexDirection: 'row',
    alignItems: 'stretch',
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
  pressed: { opacity: 0.8 },
  picture: { width: '50%', borderTopLeftRadius: 12, borderBottomLeftRadius: 12 },
  name: { ...CommonStyles.heeboBold, flex: 1, alignSelf: 'center', padding: 12, fontSize: 16 },
});
