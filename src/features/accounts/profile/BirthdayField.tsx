/*
 * Limits a date field to birthdays from 150 to 15 years before today, with the limits worked out
 * again on each render.
 */
import dayjs from 'dayjs';
import { DateField } from '#/components/fields/DateField';

interface Props {
  /** "2021-02-28"; empty while there is none. */
  value: string;
  onChange: (date: string) => void;
}

const yearsAgo = (years: number) => dayjs().subtract(years, 'year').format('YYYY-MM-DD');

export const BirthdayField = (field: Props) => (
  <DateField
    {...field}
    label="DATE OF BIRTH"
    placeholder="Date of birth"
    min={yearsAgo(150)}
    max={yearsAgo(15)}
  />
);
