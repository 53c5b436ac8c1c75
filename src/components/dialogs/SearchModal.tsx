import { useState } from 'react';
import type { Outcome } from '#/core/data/operation';
import type { Page } from '#/core/data/page';
import { usePager } from '#/core/data/pager';
import { SearchBar } from '../fields/SearchBar';
import { EmptyPage } from '../lists/EmptyList';
import { ListRow } from '../lists/ListRow';
import { PagedList } from '../lists/PagedList';
import { Picture } from '../media/Picture';
import { ModalScreen } from './ModalScreen';

interface Business {
  id?: number;
  business_id?: number;
  name: string;
  image_logo_name?: string | null;
}

interface ResultProps<Row> {
  search: (text: string, page: number) => Promise<Outcome<Page<Row>>>;
  onPick: (item: Row) => void;
}

interface Props<Row> extends ResultProps<Row> {
  visible: boolean;
  onClose: () => void;
  /** How many letters the user has to type before the search starts. */
  shortest?: number;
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

function Search<Row extends Business>({ onClose, shortest = 1, ...results }: Omit<Props<Row>, 'visible'>) {
  const [text, setText] = useState('');
  return (
    <>
      <SearchBar value={text} onChangeText={setText} autoFocus closeLabel="DONE" onClose={onClose} />
      {text.length >= shortest ? <Results text={text} {...results} /> : <EmptyPage text={NOTHING} />}
    </>
  );
}

function Results<Row extends Business>({ text, search, onPick }: ResultProps<Row> & { text: string }) {
  const pager = usePager(1, page => search(text, page), text);
  return (
    <PagedList
      pager={pager}
      keyOf={({ id, business_id }) => id || business_id || ''}
      empty={NOTHING}
      renderRow={item => (
        <ListRow
          title={item.name}
          start={
            <Picture
              source={item.image_logo_name}
              transformation="c_fill,h_100,w_100"
              subject="business"
              round={32}
            />
          }
          onPress={() => onPick(item)}
        />
      )}
    />
  );
}
