import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/user/appContext';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { Field } from './Field';

interface Option<Value> {
  value: Value;
  label: string;
  /** Shown below the options while this one is chosen. */
  caption?: string;
}

interface Props<Value> {
  label?: string;
  options: readonly Option<Value>[];
  value: Value | null;
  onChange: (value: Value) => void;
}

/** Two or three options side by side, one of which is chosen. */
export function OptionsField<Value extends string>({ label, options, value, onChange }: Props<Value>) {
  const color = useApp().business.color_main_hex;
  const caption = options.find(option => option.value === value)?.caption;
  return (
    <Field label={label}>
      <View role="radiogroup" aria-label={label} style={styles.options}>
        {options.map(option => {
          const isChosen = option.value === value;
          return (
            <Touchable
              key={option.value}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChange(option.value)}
              style={[styles.option, isChosen && { backgroundColor: color, borderColor: color }]}
            >
              <Text style={[styles.label, isChosen && styles.chosen]}>{option.label}</Text>
            </Touchable>
          );
        })}
      </View>
      {caption && <Text style={styles.caption}>{caption}</Text>}
    </Field>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', gap: 10 },
  option: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1.5,
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
  },
  label: { ...CommonStyles.heeboMedium, fontSize: 14, lineHeight: 18, textAlign: 'center' },
  chosen: { color: Colors.WHITE },
  caption: { fontSize: 13 },
});
