import { useEffect, useState } from 'react';
import { notify } from '#/core/notices/notify';
import { type PhoneContact, readContacts } from '#/device/contacts';

/** The phone's contacts. Asks for the permission at once; empty if the user refuses. */
export function useContacts(): PhoneContact[] {
  const [contacts, setContacts] = useState<PhoneContact[]>([]);
  useEffect(() => {
    let isHere = true;
    readContacts().then(found => {
      if (!isHere) return;
      if (found.kind === 'ok') setContacts(found.contacts);
      if (found.kind === 'refused') notify.alert('Error', 'Access contacts denied');
    });
    return () => {
      isHere = false;
    };
  }, []);
  return contacts;
}
