import { useEffect, useState } from 'react';
import { Button } from '#/components/Button';
import { EmptyList } from '#/components/lists/EmptyList';
import { Text } from '#/components/Text';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import type { DirectoryContact } from '#/features/inbox';
import { GiveQuerlModal } from '#/features/inbox/contacts/GiveQuerlModal';
import { VelmoSpaceAddModal } from '#/features/inbox/groupSpace/VelmoSpaceAddModal';
import { getContactList } from '#/features/inbox/slices/contacts';
import { Phone, Row, type Samples } from './Phone';

/** Each button opens the dialog to give coins to a contact of the signed-in user. */
function Coins() {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const [contacts, setContacts] = useState<DirectoryContact[]>([]);
  const [chosen, setChosen] = useState<DirectoryContact | null>(null);

  useEffect(() => {
    if (!token) return;
    dispatch(getContactList(business.id, 'contacts', '', 1, token)).then(
      outcome => outcome.kind === 'ok' && setContacts(outcome.data.rows.slice(1, 6)),
    );
  }, [dispatch, business, token]);

  if (!account) return <EmptyList text="Sign in first, then load this page again." />;
  return (
    <>
      <Row>
        {contacts.map(contact => (
          <Button
            key={contact.id}
            label={contact.name}
            kind="outline"
            small
            onPress={() => setChosen(contact)}
          />
        ))}
      </Row>
      {chosen && <GiveQuerlModal contact={chosen} onClose={() => setChosen(null)} />}
    </>
  );
}

function GroupSpace() {
  const { account } = useApp();
  const [isOpen, setOpen] = useState(false);
  const [made, setMade] = useState<number>();
  if (!account) return <EmptyList text="Sign in first, then load this page again." />;
  return (
    <>
      <Row>
        <Button label="NEW GROUP" kind="outline" small onPress={() => setOpen(true)} />
      </Row>
      {made && <Text role="status">{`Conversation ${made} is in the inbox.`}</Text>}
      {isOpen && <VelmoSpaceAddModal onCreated={setMade} onClose={() => setOpen(false)} />}
    </>
  );
}

export default {
  'Coins for a contact': (
    <Phone>
      <Coins />
    </Phone>
  ),
  'A group of a business': (
    <Phone>
      <GroupSpace />
    </Phone>
  ),
} satisfies Samples;
