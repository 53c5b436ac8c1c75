import dayjs from 'dayjs';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CheckRow } from '#/components/fields/CheckRow';
import { DateField } from '#/components/fields/DateField';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch } from '#/core/data/store';
import { type ErrorProps, type Problems, useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import type { Id } from '../records';
import { getDoctorSchedule, updateDoctorSchedule } from '../requests/consultants';
import { PlatformClock } from '../slots/PlatformClock';
import { type FormDay, faultsOf, toFormDay, toStoredDay, type WeeklySchedule } from '../weeklySchedule';
import { TimeField } from './TimeField';

const dayNames = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** The keys are the day numbers, from "0" for Sunday. */
type FormWeek = Record<string, FormDay>;

const toForm = (week: WeeklySchedule): FormWeek => Object.fromEntries(week.map(toFormDay).entries());

/** The problem of a day is the list of its wrong fields. They are marked by colour, without a message. */
const check = (week: FormWeek): Problems<FormWeek> =>
  Object.fromEntries(Object.entries(week).map(([number, day]) => [number, faultsOf(day).join(' ')]));

/** The form for the weekly hours in which a consultant takes appointments. */
export function WeekForm({ userId, week }: { userId: Id; week: WeeklySchedule }) {
  const dispatch = useDispatch();
  const form = useForm(toForm(week), { check, draft: `consultant/${userId}/week` });
  const [save, isSaving] = useSubmit(async () => {
    if (!form.validate()) return;
    const newest = await loadNewest(() => dispatch(getDoctorSchedule(userId)));
    if (newest === undefined) return;
    const sent = form.applyTo(toForm(newest?.schedules ?? week));
    const { kind } = await dispatch(updateDoctorSchedule(userId, Object.values(sent).map(toStoredDay)));
    if (kind === 'ok') form.keep(sent);
  }, form.key);
  return (
    <Screen
      title="Doctor Schedule"
      scrolls
      isSaving={isSaving}
      contentStyle={styles.week}
      footer={<FooterButton label="SAVE" onPress={save} />}
    >
      <Unsaved form={form} />
      <PlatformClock />
      {Object.values(form.values).map((day, number) => (
        <Day
          key={dayNames[number]}
          name={dayNames[number] ?? ''}
          day={day}
          onChange={change => form.change({ [number]: { ...day, ...change } })}
          errorProps={form.errorProps(String(number))}
        />
      ))}
    </Screen>
  );
}

interface DayProps {
  name: string;
  day: FormDay;
  onChange: (change: Partial<FormDay>) => void;
  errorProps: ErrorProps;
}

function Day({ name, day, onChange, errorProps: { problem, ref } }: DayProps) {
  const wrong = problem?.split(' ') ?? [];
  const fieldOf = (key: Exclude<keyof FormDay, 'available'>) => ({
    value: day[key],
    onChange: (value: string) => onChange({ [key]: value }),
    disabled: !day.available,
    problem: wrong.includes(key) ? '' : undefined,
    style: styles.field,
    // The form moves the focus to this field if the day is wrong.
    ref: key === 'start_date' ? ref : undefined,
  });
  const dates = { min: dayjs().format('YYYY-MM-DD'), placeholder: 'Tap to select' };
  return (
    <View role="group" aria-label={name} style={styles.day}>
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      <CheckRow
        label="Not available"
        isChecked={!day.available}
        onChange={isClosed => onChange({ available: !isClosed })}
      >
        <Text>Not available</Text>
      </CheckRow>
      <Pair>
        <DateField label="Start Date" {...dates} {...fieldOf('start_date')} />
        <DateField label="End Date" {...dates} {...fieldOf('end_date')} />
      </Pair>
      <Pair>
        <TimeField label="Start Time" {...fieldOf('start_time')} />
        <TimeField label="End Time" {...fieldOf('end_time')} />
      </Pair>
    </View>
  );
}

const Pair = ({ children }: { children: ReactNode }) => <View style={styles.pair}>{children}</View>;

const styles = StyleSheet.create({
  week: { gap: 16, padding: 12 },
  day: {
    ...CommonStyles.iosShadow,
    gap: 8,
    padding: 12,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  name: { ...CommonStyles.heeboBold, fontSize: 16 },
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  // On the smallest phones the two fields wrap onto separate lines.
  field: { flexGrow: 1, flexBasis: 150 },
});
