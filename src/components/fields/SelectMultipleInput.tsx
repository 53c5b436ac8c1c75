import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { PickerList } from './PickerList';
import { type FieldErrorProps, type PickListItem, SelectField } from './SelectField';
import { toggled, useSelection } from './useSelection';

interface Props<Item> extends FieldErrorProps {
  items?: Item[];
  isLoading?: boolean;
  selectedItems: Item[];
  label?: string;
  placeholder?: string;
  style?: StyleProp<ViewStyle>;
  onChangeSelectedItem: (items: Item[]) => void;
}

const labelOf = ({ name, value }: PickListItem) => name || value || '';

/** A field to choose any number of entries of a list. */
export function SelectMultipleInput<Item extends PickListItem>({
  items,
  isLoading,
  selectedItems,
  label,
  placeholder = 'Select',
  style,
  onChangeSelectedItem,
  ...errorProps
}: Props<Item>) {
  const [isOpen, setOpen] = useState(false);
  const change = useSelection(selectedItems, onChangeSelectedItem);
  return (
    <>
      <SelectField
        {...errorProps}
        label={label}
        text={selectedItems.map(labelOf).join(', ')}
        placeholder={placeholder}
        onPress={() => setOpen(true)}
        style={style}
      />
      <PickerList
        visible={isOpen}
        label={label}
        items={items}
        isLoading={isLoading}
        labelOf={labelOf}
        marker="tick"
        picked={selectedItems.map(({ id }) => id)}
        keyboardShouldPersistTaps="never"
        onPick={item => change(toggled(item))}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
