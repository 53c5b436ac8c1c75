import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from './Button';
import { ModalCard } from './ModalCard';

export interface DateDialogProps {
  value: string;
  min?: string;
  max?: string;
  label: string;
  /** With the chosen day, or with nothing when it was dismissed. */
  onClose: (date?: string) => void;
}

interface Props extends DateDialogProps {
  renderCalendar: (date: string, setDate: (date: string) => void) => ReactNode;
}

/** Around a calendar that has no dialog of its own. */
export function DateCard({ value, label, onClose, renderCalendar }: Props) {
  const [date, setDate] = useState(value);
  return (
    <ModalCard visible width={0.85} label={label} onClose={() => onClose()}>
      {renderCalendar(date, setDate)}
      <View style={styles.buttons}>
        <Button label="Cancel" kind="outline" onPress={() => onClose()} />
        <Button label="Confirm" disabled={!date} onPress={() => onClose(date)} />
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: 12, marginTop: 16 } });
