import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import type { ProfileEntry } from './profile';

const genders = [
  { gender: 'F', label: 'Female' },
  { gender: 'M', label: 'Male' },
] as const;

interface Props {
  value: ProfileEntry['gender'];
  onChange: (gender: ProfileEntry['gender']) => void;
}

export function GenderField({ value, onChange }: Props) {
  const { business } = useApp();
  return (
    <Field label="GENDER">
      <View role="radiogroup" aria-label="Gender" style={styles.genders}>
        {genders.map(({ gender, label }) => {
          const isChosen = gender === value;
          const chosen = { backgroundColor: business.color_main_hex, borderColor: business.color_main_hex };
          return (
            <Touchable
              key={gender}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChange(gender)}
              style={[styles.gender, isChosen && chosen]}
            >
              <Text style={[styles.label, isChosen && styles.chosen]}>{label}</Text>
            </Touchable>
          );
        })}
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  genders: { flexDirection: 'row', gap: 12 },
  gender: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
  },
  label: { ...CommonStyles.heeboMedium, fontSize: 15 },
  chosen: { color: Colors.WHITE },
});
