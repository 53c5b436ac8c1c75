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

/** How a row shows whether it is picked. */
const markers = {
  /** No mark, as the list closes with the first pick. */
  none: { role: 'button', side: 'end', on: null, off: null },
  /** A single pick, which a button below the list confirms. */
  radio: { role: 'radio', side: 'end', on: CircleCheck, off: Circle },
  tick: { role: 'checkbox', side: 'end', on: Check, off: null },
  box: { role: 'checkbox', side: 'start', on: SquareCheck, off: Square },
} as const;

export const NOTHING_TO_CHOOSE = 'There is nothing to choose from';

interface ListProps<Item> {
  items: Item[] | undefined;
  /** The text of the row, which is also what the search compares. */
  labelOf: (item: Item) => string;
  keyOf?: (item: Item) => RowKey;
  onPick: (item: Item) => void;
  onClose: () => void;
  marker?: keyof typeof markers;
  /** The keys of the picked rows. */
  picked?: RowKey[];
  /** The label of a button that closes the list. With it, the list has no header with a back arrow. */
  closeLabel?: string;
  /** The background of that button and the search field; by default the business colour. */
  barColor?: string;
  autoFocus?: boolean;
  /** Called with every change of the search text. */
  onSearch?: (text: string) => void;
  isLoading?: boolean;
  /** Called by "TRY AGAIN", which shows while there are no items. */
  onRetry?: () => void;
  /** With "never", the first tap only closes the keyboard. */
  keyboardShouldPersistTaps?: 'never';
  /** Drawn before the label. */
  before?: (item: Item) => ReactNode;
  footer?: ReactNode;
}

interface Props<Item> extends ListProps<Item> {
  visible: boolean;
  title?: string;
  /** For screen readers; by default the title. */
  label?: string;
}

/** Removes accents and capitals, which few people type in a search: "Côte d’Ivoire" becomes "cote d'ivoire". */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').replace(/’/g, "'").toLowerCase();

/** Whether every word of the text occurs in the label. An item without a label never matches. */
function matches(label: string | null | undefined, text: string): boolean {
  if (!label) return false;
  const plainLabel = plain(label);
  return plain(text)
    .split(' ')
    .every(word => plainLabel.includes(word));
}

/** The full-screen, searchable list behind all pickers. The caller holds the selection. */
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
    // The user still has to confirm this pick, so show it in the whole list.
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
        data={isLoading ? [] : items.filter(item => matches(labelOf(item), text))}
        keyOf={keyOf}
        keyboardShouldPersistTaps={keyboardShouldPersistTaps}
        initialNumToRender={16}
        renderRow={row}
        ListEmptyComponent={
          <>
            {isLoading && <Loader />}
            {isMissing && <TryAgain onPress={onRetry} />}
            {/* With `onSearch` the platform searches, so an empty list may only mean that no search has started. */}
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
