import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import type { Outcome } from '#/core/operation';
import type { Page } from '#/core/page';
import { usePager } from '#/core/pager';
import { BlankPicture } from './artwork/BlankPicture';
import { EmptyList } from './EmptyList';
import { ModalScreen } from './ModalScreen';
import { PagedList } from './PagedList';
import { Picture } from './Picture';
import { SearchBar } from './SearchBar';
import { SearchField } from './SearchField';
import { Text } from './Text';
import { Colors } from './theme';

interface Business {
  id?: number;
  business_id?: number;
  name: string;
  image_logo_name?: string | null;
}

interface ResultProps<Row> {
  /** What the last search found. */
  items: Row[];
  search: (text: string, page: number) => Promise<Outcome<Page<Row>>>;
  onPick: (item: Row) => void;
}

interface Props<Row> extends ResultProps<Row> {
  visible: boolean;
  onClose: () => void;
}

const NOTHING = 'No search result found';

/** Finds businesses by name while the user types. */
export function SearchModal<Row extends Business>({ visible, ...props }: Props<Row>) {
  return (
    <ModalScreen visible={visible} onClose={props.onClose} label="Search">
      <Search {...props} />
    </ModalScreen>
  );
}

function Search<Row extends Business>({ onClose, ...results }: Omit<Props<Row>, 'visible'>) {
  const [text, setText] = useState('');
  return (
    <>
      <SearchBar closeLabel="DONE" onClose={onClose}>
        <SearchField value={text} onChangeText={setText} autoFocus />
      </SearchBar>
      {text ? <Results text={text} {...results} /> : <EmptyList text={NOTHING} />}
    </>
  );
}

function Results<Row extends Business>({ text, items, search, onPick }: ResultProps<Row> & { text: string }) {
  const pager = usePager(1, page => search(text, page), text);
  return (
    <PagedList
      rows={items}
      pager={pager}
      keyOf={({ id, business_id }) => id ?? business_id ?? ''}
      empty={NOTHING}
      renderRow={item => (
        <Pressable
          role="button"
          aria-label={item.name}
          onPress={() => onPick(item)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <Picture
            source={item.image_logo_name}
            transformation="c_fill,h_100,w_100"
            fallback={<BlankPicture subject="business" />}
            style={styles.logo}
          />
          <Text numberOfLines={2} style={styles.name}>
            {item.name}
          </Text>
        </Pressable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  pressed: { backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  logo: { width: 32, height: 32, borderRadius: 16 },
  name: { flex: 1, fontSize: 15 },
});
