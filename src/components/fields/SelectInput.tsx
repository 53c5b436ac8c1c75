import { type ComponentProps, type ReactNode, use, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SceneContext } from '#/core/navigation/back';
import { Button } from '../Button';
import { Colors } from '../theme';
import { PickerList } from './PickerList';
import { type FieldErrorProps, type PickListItem, SelectField } from './SelectField';

interface Props<Item>
  extends FieldErrorProps,
    Pick<ComponentProps<typeof PickerList>, 'isLoading' | 'onRetry' | 'marker'> {
  items: Item[];
  selected?: Item | null;
  label?: string;
  placeholder?: string;
  style?: StyleProp<ViewStyle>;
  /** A pick only marks its row; "NEXT" confirms it. */
  fromSignUp?: boolean;
  title?: string;
  /** Drawn before each entry of the list. */
  before?: (item: Item) => ReactNode;
  onChangeSelectedItem: (item: Item) => void;
}

const labelOf = ({ name, value }: PickListItem) => value || name || '';

/** A field to choose one entry of a list. */
export function SelectInput<Item extends PickListItem>({
  items,
  selected,
  label,
  placeholder = '',
  style,
  fromSignUp = false,
  title,
  onChangeSelectedItem,
  problem,
  ref,
  ...listProps
}: Props<Item>) {
  const [isOpen, setOpen] = useState(false);
  const [tapped, setTapped] = useState<Item>();
  const isOnSignUp = use(SceneContext)?.key === 'signup';
  const ticked = tapped ?? selected;
  const choose = (item: Item) => {
    setOpen(false);
    onChangeSelectedItem(item);
  };
  return (
    <>
      <SelectField
        ref={ref}
        problem={problem}
        label={label}
        text={selected ? labelOf(selected) : ''}
        placeholder={placeholder}
        onPress={() => setOpen(true)}
        style={style}
        pillStyle={isOnSignUp && styles.onColor}
      />
      <PickerList
        visible={isOpen}
        title={title}
        label={title ?? label}
        items={items}
        labelOf={labelOf}
        marker={fromSignUp ? 'radio' : 'none'}
        picked={ticked ? [ticked.id] : []}
        onPick={fromSignUp ? setTapped : choose}
        onClose={() => setOpen(false)}
        {...listProps}
        footer={
          fromSignUp && (
            <View style={styles.footer}>
              <Button
                label="NEXT"
                kind="accent"
                disabled={!tapped}
                onPress={() => tapped && choose(tapped)}
              />
            </View>
          )
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  onColor: { borderColor: Colors.WHITE },
  footer: { padding: 16, borderTopWidth: 1, borderTopColor: Colors.GREY_1 },
});
