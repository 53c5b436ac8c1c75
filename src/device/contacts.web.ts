import type { FoundContacts } from './contacts';

/** Browsers have no contacts. */
export const readContacts = async (): Promise<FoundContacts> => ({ kind: 'ok', contacts: [] });
