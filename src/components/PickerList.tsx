import Check from 'lucide-react-native/icons/check';
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Header } from './Header';
import { List } from './List';
import { Loader } from './Loader';
import { ModalScreen } from './ModalScreen';
import { SearchBar } from './SearchBar';
import { SearchField } from './SearchField';
import { Text } from './Text';
import { Colors } from './theme';

export type PickerKey = string | number;

/** How a row tells whether it is picked. */
const markers = {
  /** Not at all: a pick ends the choice. */
  none: { role: 'button', side: 'end', on: null, off: null },
  /** One of many, until it is confirmed. */
  radio: { role: 'radio', side: 'end', on: Check, off: Square },
  tick: { role: 'checkbox', side: 'end', on: Check, off: null },
  box: { role: 'checkbox', side: 'start', on: SquareCheck, off: Square },
} as const;

interface ListProps<Item> {
  items: Item[] | undefined;
  /** Shown in the row and searched. */
  labelOf: (item: Item) => string;
  keyOf?: (item: Item) => PickerKey;
  onPick: (item: Item) => void;
  onClose: () => void;
  marker?: keyof typeof markers;
  /** The keys of the picked rows. */
  picked?: PickerKey[];
  title?: string;
  /** Names the button that ends the choice. It stands beside the search field, in place of a header with a back arrow. */
  closeLabel?: string;
  /** Behind that button and the search field; by default the business colour. */
  barColor?: string;
  autoFocus?: boolean;
  /** Told of every change of the search text. */
  onSearch?: (text: string) => void;
  /** By default, a label that holds the text anywhere. */
  matches?: (label: string, text: string) => boolean;
  isLoading?: boolean;
  /** "never": the first tap only puts the keyboard away. */
  keyboardShouldPersistTaps?: 'never';
  /** Stands before the label. */
  before?: (item: Item) => ReactNode;
  footer?: ReactNode;
}

interface Props<Item> extends ListProps<Item> {
  visible: boolean;
  /** For screen readers; by default the title. */
  label?: string;
}

const idOf = (item: unknown) => (item as { id: PickerKey }).id;
const holds = (label: string, text: string) => label.toLowerCase().includes(text.toLowerCase());

/** The one searchable list to choose from, full-screen. It keeps no choice: the caller holds it. */
export function PickerList<Item>({ visible, label, ...list }: Props<Item>) {
  return (
    <ModalScreen visible={visible} onClose={list.onClose} label={label ?? list.title}>
      <Choices {...list} />
    </ModalScreen>
  );
}

function Choices<Item>({
  items = [],
  labelOf,
  keyOf = idOf,
  onPick,
  onClose,
  marker = 'none',
  picked = [],
  title = '',
  closeLabel,
  barColor,
  autoFocus,
  onSearch,
  matches = holds,
  isLoading = false,
  keyboardShouldPersistTaps,
  before,
  footer,
}: ListProps<Item>) {
  const [text, setText] = useState('');
  const search = (typed: string) => {
    setText(typed);
    onSearch?.(typed);
  };
  const pick = (item: Item) => {
    // The pick is confirmed below the list: the whole list shows where it stands.
    if (marker === 'radio') setText('');
    onPick(item);
  };
  const field = (style: object) => (
    <SearchField value={text} onChangeText={search} autoFocus={autoFocus} style={style} />
  );
  return (
    <>
      {closeLabel === undefined ? (
        <>
          <Header title={title} plain onBack={onClose} />
          <View style={styles.ground}>{field(styles.wideSearch)}</View>
        </>
      ) : (
        <SearchBar closeLabel={closeLabel} onClose={onClose} color={barColor}>
          {field(styles.barSearch)}
        </SearchBar>
      )}
      {isLoading ? (
        <Loader />
      ) : (
        <List
          style={styles.list}
          data={items.filter(item => matches(labelOf(item), text))}
          keyExtractor={item => String(keyOf(item))}
          keyboardShouldPersistTaps={keyboardShouldPersistTaps}
          initialNumToRender={16}
          renderRow={item => (
            <Row
              label={labelOf(item)}
              marker={marker}
              isPicked={picked.includes(keyOf(item))}
              before={before?.(item)}
              onPress={() => pick(item)}
            />
          )}
        />
      )}
      {footer}
    </>
  );
}

interface RowProps {
  label: string;
  marker: keyof typeof markers;
  isPicked: boolean;
  before?: ReactNode;
  onPress: () => void;
}

function Row({ label, marker, isPicked, before, onPress }: RowProps) {
  const { role, side, on, off } = markers[marker];
  const Mark = isPicked ? on : off;
  const mark = Mark && <Mark size={20} color={isPicked ? Colors.PRIMARY_COLOR : Colors.GREY_2} />;
  return (
    <Pressable
      role={role}
      aria-checked={on ? isPicked : undefined}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {side === 'start' && mark}
      {before}
      <Text style={styles.label}>{label}</Text>
      {side === 'end' && mark}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  ground: { backgroundColor: Colors.GROUND, padding: 8 },
  wideSearch: { height: 50, borderRadius: 4 },
  barSearch: { borderWidth: 1, borderColor: Colors.PRIMARY_COLOR_DARK },
  list: { flex: 1, minHeight: 0 },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  pressed: { backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  label: { flex: 1, fontSize: 15 },
});
