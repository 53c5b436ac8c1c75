import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { PrescriptionItem } from '../records';

interface Props {
  item: PrescriptionItem;
  onDelete?: () => void;
  /** Another change is being saved, so the line can't be deleted yet. */
  isSaving?: boolean;
}

/** One line of a prescription. */
export function PrescriptionCard({ item, onDelete, isSaving }: Props) {
  const lines = {
    Medication: item.medication,
    Dosage: item.dosage,
    Duration: `${item.startDate} to ${item.endDate}`,
    Qty: item.quantity,
    Reminder: item.reminder,
  };
  return (
    <View style={styles.card}>
      <View style={styles.lines}>
        {Object.entries(lines).map(([label, value]) => (
          <Text key={label} style={styles.line}>
            {`${label}: `}
            <Text style={styles.value}>{value}</Text>
          </Text>
        ))}
      </View>
      {onDelete && (
        <IconButton
          icon={Trash2}
          label={`Delete ${item.medication}`}
          color={Colors.ERROR}
          disabled={isSaving}
          onPress={onDelete}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginVertical: 4,
    padding: 12,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  lines: { flex: 1 },
  line: { fontSize: 14, lineHeight: 21 },
  value: { ...CommonStyles.heeboBold, fontSize: 14 },
});
