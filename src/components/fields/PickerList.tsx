import Check from 'lucide-react-native/icons/check';
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '../dialogs/ModalScreen';
import { EmptyList } from '../lists/EmptyList';
import { idOf, List, type RowKey } from '../lists/List';
import { ListRow } from '../lists/ListRow';
import { Colors } from '../theme';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';
import { SearchBar } from './SearchBar';
import { SearchField } from './SearchField';

/** How a row tells whether it is picked. */
const markers = {
  /** Not at all: a pick ends the choice. */
  none: { role: 'button', side: 'end', on: null, off: null },
  /** One of many, until it is confirmed. */
  radio: { role: 'radio', side: 'end', on: CircleCheck, off: Circle },
  tick: { role: 'checkbox', side: 'end', on: Check, off: null },
  box: { role: 'checkbox', side: 'start', on: SquareCheck, off: Square },
} as const;

export const NOTHING_TO_CHOOSE = 'There is nothing to choose from';

interface ListProps<Item> {
  items: Item[] | undefined;
  /** Shown in the row and searched. */
  labelOf: (item: Item) => string;
  keyOf?: (item: Item) => RowKey;
  onPick: (item: Item) => void;
  onClose: () => void;
  marker?: keyof typeof markers;
  /** The keys of the picked rows. */
  picked?: RowKey[];
  /** Names the button that ends the choice. It stands beside the search field, in place of a header with a back arrow. */
  closeLabel?: string;
  /** Behind that button and the search field; by default the business colour. */
  barColor?: string;
  autoFocus?: boolean;
  /** Told of every change of the search text. */
  onSearch?: (text: string) => void;
  isLoading?: boolean;
  /** Offered while there are no items: it loads them again. */
  onRetry?: () => void;
  /** "never": the first tap only puts the keyboard away. */
  keyboardShouldPersistTaps?: 'never';
  /** Stands before the label. */
  before?: (item: Item) => ReactNode;
  footer?: ReactNode;
}

interface Props<Item> extends ListProps<Item> {
  visible: boolean;
  title?: string;
  /** For screen readers; by default the title. */
  label?: string;
}

/** As most people type it on a phone: "Côte d’Ivoire" is "cote d'ivoire". */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').replace(/’/g, "'").toLowerCase();

/** Whether the label has every word of the text, or its beginning, somewhere. What has no name can't be chosen by it. */
function holds(label: string | null | undefined, text: string): boolean {
  if (!label) return false;
  const plainLabel = plain(label);
  return plain(text)
    .split(' ')
    .every(word => plainLabel.includes(word));
}

/** The one searchable list to choose from, full-screen. It keeps no choice: the caller holds it. */
export function PickerList<Item>({ visible, title = '', label = title, ...list }: Props<Item>) {
  const hasHeader = list.closeLabel === undefined;
  return (
    <ModalScreen
      visible={visible}
      onClose={list.onClose}
      title={hasHeader ? title : undefined}
      plain
      label={label}
    >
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
  closeLabel,
  barColor,
  autoFocus,
  onSearch,
  isLoading = false,
  onRetry,
  keyboardShouldPersistTaps,
  before,
  footer,
}: ListProps<Item>) {
  const [text, setText] = useState('');
  const { role, side, on, off } = markers[marker];
  const isMissing = onRetry !== undefined && !isLoading && items.length === 0;
  const search = {
    value: text,
    autoFocus,
    onChangeText: (typed: string) => {
      setText(typed);
      onSearch?.(typed);
    },
  };
  const pick = (item: Item) => {
    // The pick is confirmed below the list: the whole list shows where it stands.
    if (marker === 'radio') setText('');
    onPick(item);
  };
  const row = (item: Item) => {
    const isPicked = picked.includes(keyOf(item));
    const Mark = isPicked ? on : off;
    const mark = Mark && <Mark size={24} color={isPicked ? Colors.PRIMARY_COLOR : Colors.GREY_2} />;
    return (
      <ListRow
        role={role}
        aria-checked={on ? isPicked : undefined}
        title={labelOf(item)}
        start={
          <>
            {side === 'start' && mark}
            {before?.(item)}
          </>
        }
        end={side === 'end' && mark}
        onPress={() => pick(item)}
      />
    );
  };
  return (
    <>
      {closeLabel === undefined ? (
        <View style={styles.search}>
          <SearchField {...search} />
        </View>
      ) : (
        <SearchBar {...search} closeLabel={closeLabel} onClose={onClose} color={barColor} />
      )}
      <List
        view={text}
        style={styles.list}
        data={isLoading ? [] : items.filter(item => holds(labelOf(item), text))}
        keyOf={keyOf}
        keyboardShouldPersistTaps={keyboardShouldPersistTaps}
        initialNumToRender={16}
        renderRow={row}
        ListEmptyComponent={
          <>
            {isLoading && <Loader />}
            {isMissing && <TryAgain onPress={onRetry} />}
            {/* Who searches the platform sees what it finds. */}
            {!isLoading && !isMissing && !onSearch && (
              <EmptyList text={items.length ? 'Nothing found' : NOTHING_TO_CHOOSE} />
            )}
          </>
        }
      />
      {footer}
    </>
  );
}

const styles = StyleSheet.create({
  search: { backgroundColor: Colors.GROUND, padding: 8 },
  list: { flex: 1 },
});
