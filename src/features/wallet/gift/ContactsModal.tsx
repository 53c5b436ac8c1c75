import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { SearchField } from '#/components/fields/SearchField';
import { EmptyPage } from '#/components/lists/EmptyList';
import { List } from '#/components/lists/List';
import { ListRow } from '#/components/lists/ListRow';
import { Picture } from '#/components/media/Picture';
import type { PhoneContact } from '#/device/contacts';
import { findContacts } from './rules';

interface Props {
  contacts: PhoneContact[];
  onPick: (contact: PhoneContact) => void;
  onClose: () => void;
}

/** Lets the user choose the receiver of a voucher from the phone's contacts. */
export function ContactsModal({ contacts, onPick, onClose }: Props) {
  const [search, setSearch] = useState('');
  return (
    <ModalScreen visible onClose={onClose} title="CONTACTS" plain>
      <View style={styles.search}>
        <SearchField value={search} onChangeText={setSearch} />
      </View>
      <List
        view={search}
        data={findContacts(contacts, search)}
        renderRow={contact => (
          <ListRow
            title={contact.name}
            start={<Picture source={contact.thumbnail} subject="profile" round={44} />}
            onPress={() => onPick(contact)}
          />
        )}
        ListEmptyComponent={contacts.length ? null : <EmptyPage text="No contacts found" />}
      />
    </ModalScreen>
  );
}

const styles = StyleSheet.create({ search: { padding: 12 } });
