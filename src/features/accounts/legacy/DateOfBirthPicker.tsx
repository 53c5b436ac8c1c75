// No scene opens this: only the gallery shows it.
import dayjs from 'dayjs';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PickListItem } from '#/components/fields/SelectField';
import { SelectInput } from '#/components/fields/SelectInput';

/**
 * The list of years includes the current one, so it has 121 items: in 2024 it runs from 2024 down
 * to 1904.
 */
const OLDEST = 120;
/**
 * Turns 3 into "03", so that the ids can be joined to a date in the form YYYY-MM-DD.
 */
const twoDigits = (number: number) => String(number).padStart(2, '0');
/**
 * The comma after Item keeps the type parameter from being read as a JSX tag.
 */
const count = <Item,>(length: number, itemAt: (index: number) => Item) =>
  Array.from({ length }, (_, index) => itemAt(index));

const days = count(31, index => ({ id: twoDigits(index + 1), name: twoDigits(index + 1) }));
/**
 * Months count from 0 in dayjs but from 1 in the id. The name is right even on the 31st, because
 * dayjs shortens the day to fit the month.
 */
const months = count(12, index => ({
  id: twoDigits(index + 1),
  name: dayjs().month(index).format('MMMM').toUpperCase(),
}));
/**
 * A function, so that the years are counted from the day the picker mounts, not from when the
 * module loads.
 */
const lastYears = () =>
  count(OLDEST + 1, index => String(dayjs().year() - index)).map(id => ({ id, name: id }));

/** Selects a date by day, month and year. Missing parts are zeros, which make the date invalid. */
export function DateOfBirthPicker({ onChange }: { onChange: (date: string) => void }) {
  const [years] = useState(lastYears);
  const [day, setDay] = useState<PickListItem>();
  const [month, setMonth] = useState<PickListItem>();
  const [year, setYear] = useState<PickListItem>();
  // With 5 and March chosen but no year, this is "0000-03-05".
  const date = `${year?.id ?? '0000'}-${month?.id ?? '00'}-${day?.id ?? '00'}`;
  // Calls the latest onChange without making it a dependency. Otherwise a parent that passes a new
  // function on each render would start the effect again and again.
  const report = useEffectEvent(onChange);
  useEffect(() => report(date), [date]);

  const part = (placeholder: string, items: PickListItem[], selected: PickListItem | undefined) => ({
    placeholder,
    title: placeholder,
    items,
    selected,
  });
  return (
    <View role="group" aria-label="Date of birth" style={styles.parts}>
      <SelectInput {...part('DD', days, day)} onChangeSelectedItem={setDay} style={styles.day} />
      <SelectInput {...part('MONTH', months, month)} onChangeSelectedItem={setMonth} style={styles.month} />
      <SelectInput {...part('YYYY', years, year)} onChangeSelectedItem={setYear} style={styles.year} />
    </View>
  );
}

const styles = StyleSheet.create({
  parts: { flexDirection: 'row', gap: 8 },
  day: { flex: 25 },
  month: { flex: 35 },
  year: { flex: 30 },
});
