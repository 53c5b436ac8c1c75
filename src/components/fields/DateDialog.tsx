import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import dayjs from 'dayjs';
import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';
import { hidePhoneKeyboard } from '#/device/keyboard';
import { DateCard, type DateDialogProps } from './DateCard';
import { firstShownDay } from './firstShownDay';

const dateOf = (text: string) => dayjs(text).toDate();
const textOf = (date: Date) => dayjs(date).format('YYYY-MM-DD');
const optionsOf = ({ min, max }: DateDialogProps) => ({
  mode: 'date' as const,
  minimumDate: min ? dateOf(min) : undefined,
  maximumDate: max ? dateOf(max) : undefined,
});

/** Android's calendar brings its own dialog. Opened only once: another `open` would lose the day just tapped. */
function AndroidDialog(dialog: DateDialogProps) {
  const close = useEffectEvent(dialog.onClose);
  const open = useEffectEvent(() =>
    DateTimePickerAndroid.open({
      ...optionsOf(dialog),
      value: dateOf(firstShownDay(dialog, textOf(new Date()))),
      onValueChange: (_event, date) => close(textOf(date)),
      onDismiss: () => close(),
    }),
  );
  useEffect(() => {
    hidePhoneKeyboard();
    open();
    return () => {
      DateTimePickerAndroid.dismiss('date');
    };
  }, []);
  return null;
}

function IosDialog(dialog: DateDialogProps) {
  return (
    <DateCard
      {...dialog}
      value={firstShownDay(dialog, textOf(new Date()))}
      renderCalendar={(date, setDate) => (
        <DateTimePicker
          {...optionsOf(dialog)}
          display="spinner"
          value={dateOf(date)}
          onValueChange={(_event, chosen) => setDate(textOf(chosen))}
        />
      )}
    />
  );
}

/** The phone's own calendar. */
export const DateDialog = Platform.OS === 'android' ? AndroidDialog : IosDialog;
