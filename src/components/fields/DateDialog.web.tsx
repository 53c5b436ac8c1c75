import { CommonStyles } from '../theme';
import { DateCard, type DateDialogProps } from './DateCard';

/** The browser's own calendar. Users can type a day outside of the limits, which counts as no date. */
export function DateDialog(dialog: DateDialogProps) {
  const { min, max, label } = dialog;
  return (
    <DateCard
      {...dialog}
      renderCalendar={(date, setDate) => (
        <input
          type="date"
          aria-label={label}
          defaultValue={date}
          min={min}
          max={max}
          onChange={({ target }) => setDate(target.validity.valid ? target.value : '')}
          style={{
            fontFamily: CommonStyles.heeboRegular.fontFamily,
            fontSize: 18,
            width: '100%',
            boxSizing: 'border-box',
            padding: 12,
          }}
        />
      )}
    />
  );
}
