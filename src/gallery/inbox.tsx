import { useEffect, useState } from 'react';
import { Button } from '#/components/Button';
import { EmptyList } from '#/components/lists/EmptyList';
import { useApp } from '#/core/appContext';
import { useDispatch } from '#/core/store';
import type { DirectoryContact } from '#/features/inbox';
import { GiveQuerlModal } from '#/features/inbox/contacts/GiveQuerlModal';
import { getContactList } from '#/features/inbox/slices/contacts';
import { Phone, Row, type Samples } from './Phone';

/** Each button gives coins of who is signed in to somebody else. */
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

export default {
  'Coins for a contact': (
    <Phone>
      <Coins />
    </Phone>
  ),
} satisfies Samples;
