import { StyleSheet } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import type { ParkingLocation } from '../records';

interface Props {
  location: ParkingLocation;
  onPress: () => void;
}

export function ParkingCard({ location: { name, image_name }, onPress }: Props) {
  return (
    <Touchable aria-label={name} onPress={onPress} style={styles.card}>
      <Picture source={image_name} transformation="w_auto,q_auto" subject="business" style={styles.picture} />
      <Text style={styles.name}>{name}</Text>
    </Touchable>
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
  picture: { width: '50%', borderTopLeftRadius: 12, borderBottomLeftRadius: 12 },
  name: { ...CommonStyles.heeboBold, flex: 1, alignSelf: 'center', padding: 12, fontSize: 16 },
});
