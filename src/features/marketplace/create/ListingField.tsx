import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { AmountField } from '#/components/fields/AmountField';
import { Field } from '#/components/fields/Field';
import { OptionsField } from '#/components/fields/OptionsField';
import { NOTHING_TO_CHOOSE } from '#/components/fields/PickerList';
import { SelectField } from '#/components/fields/SelectField';
import { SelectInput } from '#/components/fields/SelectInput';
import { SelectMultipleInput } from '#/components/fields/SelectMultipleInput';
import { TextField } from '#/components/fields/TextField';
import { TextInput } from '#/components/fields/TextInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { factPictures } from '../Facts';
import {
  type Choice,
  type ChoiceField,
  chosenIn,
  type Entries,
  type Entry,
  fromCents,
  isShown,
  type ListingDescription,
  labelIn,
  problemOf,
  type RowField,
  type TypedField,
} from './entries';

interface Props<Row> {
  form: ListingDescription;
  field: Row;
  entries: Entries;
  onEnter: (name: string, value: string | Choice[]) => void;
  /** Reports for each list field whether its list is empty. */
  onList: (name: string, isEmpty: boolean) => void;
}

const EMPTY = 'Tap to edit';
/** A placeholder which shows that the last two digits are cents. */
const FROM_CENTS = '0.00';

/** Renders any field of a listing form from its description. */
export function ListingField({ field, ...otherProps }: Props<Entry | RowField>) {
  const { entries, onEnter } = otherProps;
  if (field.kind === 'row') return <NumberRow field={field} {...otherProps} />;
  if (!isShown(field, entries)) return null;
  if (field.kind === 'choice') return <ChoiceInput field={field} {...otherProps} />;
  if (field.kind === 'options')
    return (
      <OptionsField
        label={field.label || undefined}
        options={field.options}
        value={entries.texts[field.name] ?? ''}
        onChange={value => onEnter(field.name, value)}
      />
    );
  return <TypedInput field={field} {...otherProps} />;
}

function TypedInput({ field, entries, onEnter }: Props<TypedField>) {
  const { color_main_hex } = useApp().business;
  const { name, kind, label, unit, notes = [], ...inputProps } = field;
  const placeholder = field.placeholder ?? (kind === 'money' ? FROM_CENTS : EMPTY);
  const value = entries.texts[name] ?? '';
  const input = { label, placeholder, value, problem: problemOf(field, value) };
  if (kind === 'text' && !unit)
    return (
      <TextField
        {...input}
        inputMode={inputProps.inputMode}
        multiline={inputProps.multiline}
        onChangeText={text => onEnter(name, text)}
      />
    );
  return (
    <View style={styles.noted}>
      <AmountField
        {...input}
        color={color_main_hex}
        unit={unit?.(entries)}
        inputMode="numeric"
        onChangeText={text => onEnter(name, kind === 'money' ? fromCents(text) : text)}
      />
      {notes.map(note => (
        <Text key={note} style={styles.note}>
          {note}
        </Text>
      ))}
    </View>
  );
}

function NumberRow({ field: { label, fields }, entries, onEnter }: Props<RowField>) {
  return (
    <Field label={label}>
      <View style={styles.row}>
        {fields.map(({ name, label: fieldLabel, placeholder, maxLength, inputMode }) => {
          const Icon = factPictures[fieldLabel as keyof typeof factPictures];
          return (
            <View key={name} style={styles.cell}>
              {Icon && <Icon size={22} />}
              <TextInput
                aria-label={fieldLabel}
                value={entries.texts[name] ?? ''}
                placeholder={placeholder}
                maxLength={maxLength}
                inputMode={inputMode}
                onChangeText={text => onEnter(name, text)}
                style={[CommonStyles.textInputStyle, styles.number]}
              />
            </View>
          );
        })}
      </View>
    </Field>
  );
}

/** The list of a field as long as nothing is chosen in the field above. */
const nothing = async () => ({ kind: 'ok' as const, data: [] as Choice[] });
/** Replaces the choice of the field above if there is no such field, so that the list loads at once. */
const always: Choice = { id: '' };

/** A choice from a list. If the list depends on the field above, it reloads whenever that field changes. */
function ChoiceInput({ form, field, entries, onEnter, onList }: Props<ChoiceField>) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { name, label, above: aboveName, load, isMultiple, isHiddenEmpty } = field;
  const above = aboveName ? chosenIn(entries, aboveName) : always;
  const list = useLoad<Choice[]>(() => (above ? dispatch(load(above, token)) : nothing()), above?.id);
  const items = list.data ?? [];
  const chosen = entries.choices[name] ?? [];
  const isEmpty = Boolean(above) && list.status === 'ready' && !items.length;
  useEffect(() => onList(name, isEmpty), [onList, name, isEmpty]);
  if (list.status === 'failed')
    return (
      <Field label={label}>
        <TryAgain onPress={list.reload} />
      </Field>
    );
  if (isHiddenEmpty && !items.length) return null;
  if (aboveName && !above)
    return (
      <SelectField
        label={label}
        text=""
        placeholder={EMPTY}
        onPress={() => notify.toast(`Please choose ${labelIn(form, aboveName)} first`)}
      />
    );
  if (isEmpty)
    return (
      <Field label={label}>
        <Text style={styles.none}>{NOTHING_TO_CHOOSE}</Text>
      </Field>
    );
  if (isMultiple)
    return (
      <SelectMultipleInput
        label={label}
        placeholder={EMPTY}
        items={items}
        isLoading={list.status === 'loading'}
        selectedItems={chosen}
        onChangeSelectedItem={choices => onEnter(name, choices)}
      />
    );
  return (
    <SelectInput
      label={label}
      placeholder={EMPTY}
      items={items}
      isLoading={list.status === 'loading'}
      selected={chosen[0]}
      onChangeSelectedItem={choice => onEnter(name, [choice])}
    />
  );
}

const styles = StyleSheet.create({
  noted: { gap: 8 },
  note: { fontSize: 13 },
  none: { fontSize: 15, color: Colors.GREY_3 },
  row: { flexDirection: 'row', gap: 12 },
  cell: { flex: 1, maxWidth: '45%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { flex: 1, minWidth: 0 },
});
