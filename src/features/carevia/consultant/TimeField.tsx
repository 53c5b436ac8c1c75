import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Dialog } from '#/components/dialogs/Dialog';
import { type FieldErrorProps, SelectField } from '#/components/fields/SelectField';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { PlatformClock } from '../slots/PlatformClock';

interface Props extends FieldErrorProps {
  label: string;
  /** "HH:mm"; empty while there is none. */
  value: string;
  onChange: (time: string) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A field for a time on the hour or half hour. */
export function TimeField({ value, onChange, ...field }: Props) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <SelectField {...field} text={value} placeholder="Tap to select time" onPress={() => setOpen(true)} />
      {isOpen && (
        <Layer>
          <TimeModal
            label={field.label}
            value={value}
            onClose={time => {
              setOpen(false);
              onChange(time);
            }}
          />
        </Layer>
      )}
    </>
  );
}

const hours = Array.from({ length: 23 }, (_, hour) => String(hour).padStart(2, '0'));
const minutes = ['00', '30'];

interface ModalProps {
  label: string;
  value: string;
  onClose: (time: string) => void;
}

/** There is no way to cancel: closing the dialog always accepts the time that it shows. */
function TimeModal({ label, value, onClose }: ModalProps) {
  const [[hour = '00', minute = '00'], setTime] = useState((value || '00:00').split(':'));
  const close = () => onClose(`${hour}:${minute}`);
  const opacity = useEntrance(160);
  return (
    <Dialog onClose={close} label={label} style={[styles.backdrop, { opacity }]}>
      <Touchable aria-label="Done" onPress={close} style={StyleSheet.absoluteFill} />
      <View style={styles.card}>
        <View style={styles.choices}>
          <Choice
            name="HOUR"
            options={hours}
            chosen={hour}
            onChoose={hour => setTime([hour, minute])}
            isWide
          />
          <Text style={styles.colon}>:</Text>
          <Choice
            name="MINUTE"
            options={minutes}
            chosen={minute}
            onChoose={minute => setTime([hour, minute])}
          />
        </View>
        <PlatformClock />
      </View>
    </Dialog>
  );
}

interface ChoiceProps {
  name: string;
  options: string[];
  chosen: string;
  onChoose: (option: string) => void;
  isWide?: boolean;
}

function Choice({ name, options, chosen, onChoose, isWide }: ChoiceProps) {
  const { color_main_hex } = useApp().business;
  return (
    <View role="radiogroup" aria-label={name} style={isWide && styles.wide}>
      <Text style={styles.heading}>{name}</Text>
      <View style={isWide ? styles.grid : styles.column}>
        {options.map(option => {
          const isChosen = option === chosen;
          return (
            <Touchable
              key={option}
              role="radio"
              aria-label={option}
              aria-checked={isChosen}
              onPress={() => onChoose(option)}
              style={[styles.option, isChosen && { backgroundColor: color_main_hex }]}
            >
              <Text style={[styles.number, isChosen && styles.chosen]}>{option}</Text>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const OPTION = 44;

const styles = StyleSheet.create({
  backdrop: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.BACKDROP },
  card: { alignItems: 'center', gap: 8, padding: 16, borderRadius: 10, backgroundColor: Colors.WHITE },
  choices: { flexDirection: 'row', gap: 8 },
  wide: { width: 4 * OPTION },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  column: { alignItems: 'center' },
  heading: { ...CommonStyles.heeboBold, marginBottom: 8, fontSize: 12, textAlign: 'center' },
  colon: { ...CommonStyles.heeboBold, marginTop: 34, fontSize: 18 },
  option: {
    width: OPTION,
    height: OPTION,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: OPTION / 2,
  },
  number: { fontSize: 16 },
  chosen: { ...CommonStyles.heeboBold, color: Colors.WHITE },
});
