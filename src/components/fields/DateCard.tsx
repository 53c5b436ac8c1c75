import { type ReactNode, useState } from 'react';
import { ModalCard } from '../dialogs/ModalCard';
import { ButtonRow } from '../layout/ButtonRow';

export interface DateDialogProps {
  value: string;
  min?: string;
  max?: string;
  label: string;
  /** Called with the chosen day, or without one when the user has cancelled. */
  onClose: (date?: string) => void;
}

interface Props extends DateDialogProps {
  renderCalendar: (date: string, setDate: (date: string) => void) => ReactNode;
}

/** The dialog around the calendars of iOS and browsers. Android's calendar has its own. */
export function DateCard({ value, label, onClose, renderCalendar }: Props) {
  const [date, setDate] = useState(value);
  return (
    <ModalCard visible width={0.85} label={label} onClose={() => onClose()}>
      {renderCalendar(date, setDate)}
      <ButtonRow
        buttons={[
          { label: 'Cancel', kind: 'outline', onPress: () => onClose() },
          { label: 'Confirm', disabled: !date, onPress: () => onClose(date) },
        ]}
      />
    </ModalCard>
  );
}
