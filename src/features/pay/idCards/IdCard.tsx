import Trash from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { useFrame } from '#/components/layout/useFrame';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { formatDate } from '#/core/formats/serverTime';
import type { UserIdentifier } from '../records';

interface Props {
  card: UserIdentifier;
  onRemove: (card: UserIdentifier) => void;
}

export function IdCard({ card, onRemove }: Props) {
  const { height } = useFrame();
  const { image, name, code, date, type } = card;
  return (
    <View role="listitem" aria-label={name} style={styles.card}>
      <Picture source={image} style={{ width: '100%', height: height / 4 }} />
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <Text>{`ID: ${code}`}</Text>
          <Text>{`Date: ${formatDate(date, 'DD MMMM YYYY')}`}</Text>
          <Text>{`Type: ${type}`}</Text>
        </View>
        <IconButton
          icon={Trash}
          label={`Remove ${name}`}
          size={20}
          color={Colors.WHITE}
          onPress={() => onRemove(card)}
          style={styles.remove}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    marginTop: 16,
    borderRadius: 14,
    backgroundColor: Colors.WHITE,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 17 },
  remove: { borderRadius: 22, backgroundColor: Colors.ERROR },
});
