import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { SelectInput } from '#/components/fields/SelectInput';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { notify } from '#/core/notices/notify';
import { sameId } from '#/core/platform/read';
import type { Id } from '../records';
import { getAllSpecialties } from '../requests/consultants';

interface Props {
  chosen: Id[];
  onChange: (chosen: Id[]) => void;
}

/** The specialties by which patients find the consultant. */
export function Specialties({ chosen, onChange }: Props) {
  const dispatch = useDispatch();
  const all = useLoad(() => dispatch(getAllSpecialties()));
  const options = (all.data ?? []).map(({ label, value }) => ({ id: value, name: label }));
  const [picked, setPicked] = useState<(typeof options)[number] | null>(null);

  const add = () => {
    if (!picked) return notify.alert('Info', 'Please select an specialty');
    if (chosen.some(id => sameId(id, picked.id))) return notify.alert('Info', 'Specialty already exist');
    onChange([...chosen, picked.id]);
    setPicked(null);
  };

  return (
    <Field label="Add Specialties (Required)">
      <View style={styles.row}>
        <SelectInput
          items={options}
          selected={picked}
          title="Specialties"
          placeholder="Select a specialty"
          isLoading={all.status === 'loading'}
          onRetry={all.reload}
          onChangeSelectedItem={setPicked}
          style={styles.picker}
        />
        <Button label="  Add  " kind="outline" onPress={add} />
      </View>
      <View style={styles.chips}>
        {chosen.map(id => {
          const name = options.find(option => sameId(option.id, id))?.name ?? '';
          return (
            <Touchable
              key={id}
              aria-label={`Remove ${name}`}
              onPress={() => onChange(chosen.filter(other => other !== id))}
              style={styles.chip}
            >
              <Text style={styles.name}>{name}</Text>
              <X size={16} color={Colors.GREY_3} />
            </Touchable>
          );
        })}
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  picker: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: Colors.GREY_1,
  },
  name: { flexShrink: 1, fontSize: 14 },
});
