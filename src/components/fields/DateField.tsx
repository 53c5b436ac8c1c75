import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { DateDialog } from './DateDialog';
import { type FieldErrorProps, SelectField } from './SelectField';

interface Props extends FieldErrorProps {
  /** "2021-02-28"; empty while there is none. */
  value: string;
  onChange: (date: string) => void;
  /** The first and the last day that can be chosen. */
  min?: string;
  max?: string;
  label?: string;
  placeholder: string;
  /** Returns the text that the field shows for a date. */
  format?: (date: string) => string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const asItIs = (date: string) => date;

/** A field for a day, chosen from a calendar. */
export function DateField({
  value,
  onChange,
  min,
  max,
  label,
  placeholder,
  format = asItIs,
  style,
  ...field
}: Props) {
  const [isOpen, setOpen] = useState(false);
  const close = (date?: string) => {
    setOpen(false);
    if (date) onChange(date);
  };
  return (
    <>
      <SelectField
        {...field}
        label={label}
        text={value && format(value)}
        placeholder={placeholder}
        onPress={() => setOpen(true)}
        style={style}
      />
      {isOpen && (
        <DateDialog value={value} min={min} max={max} label={label ?? placeholder} onClose={close} />
      )}
    </>
  );
}
