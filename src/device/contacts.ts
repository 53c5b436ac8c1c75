import { report } from '#/core/notices/report';
import { mayReadContacts } from './contactsPermission';

/** A person in the phone's own list of contacts. */
export interface PhoneContact {
  id: string;
  name: string;
  /** The address of a small picture. */
  thumbnail?: string | null;
  phoneNumbers: { label: string; number: string }[];
}

export type FoundContacts =
  | { kind: 'ok'; contacts: PhoneContact[] }
  /** The user doesn't allow it. */
  | { kind: 'refused' }
  | { kind: 'failed' };

/** All contacts of the phone. Asks for the permission when it has to. */
export async function readContacts(): Promise<FoundContacts> {
  try {
    if (!(await mayReadContacts())) return { kind: 'refused' };
    // Loaded when first needed: few scenes read contacts.
    const { Contact, ContactField } = await import('expo-contacts');
    const { FULL_NAME, PHONES, THUMBNAIL } = ContactField;
    const found = await Contact.getAllDetails([FULL_NAME, PHONES, THUMBNAIL]);
    const contacts = found.map(({ id, fullName, phones, thumbnail }) => ({
      id,
      name: fullName ?? '',
      thumbnail,
      phoneNumbers: (phones ?? []).flatMap(({ label, number }) =>
        number ? { label: label ?? '', number } : [],
      ),
    }));
    return { kind: 'ok', contacts };
  } catch (failure) {
    report(failure, { operation: 'read contacts' });
    return { kind: 'failed' };
  }
}
