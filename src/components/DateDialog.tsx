import DateTimePicker from '@react-native-community/datetimepicker';
import dayjs from 'dayjs';
import { Platform } from 'react-native';
import { DateCard, type DateDialogProps } from './DateCard';

const dateOf = (text?: string) => (text ? dayjs(text).toDate() : undefined);
const textOf = (date: Date) => dayjs(date).format('YYYY-MM-DD');

/** The phone's own calendar. Android brings it in a dialog, iOS without one. */
export function DateDialog(dialog: DateDialogProps) {
  const { value, min, max, onClose } = dialog;
  const limits = { mode: 'date', minimumDate: dateOf(min), maximumDate: dateOf(max) } as const;
  if (Platform.OS === 'android') {
    return (
      <DateTimePicker
        {...limits}
        value={dateOf(value) ?? new Date()}
        onValueChange={(_event, date) => onClose(textOf(date))}
        onDismiss={() => onClose()}
      />
    );
  }
  return (
    <DateCard
      {...dialog}
      value={value || textOf(new Date())}
      renderCalendar={(date, setDate) => (
        <DateTimePicker
          {...limits}
          display="spinner"
          value={dateOf(date) ?? new Date()}
          onValueChange={(_event, chosen) => setDate(textOf(chosen))}
        />
      )}
    />
  );
}
