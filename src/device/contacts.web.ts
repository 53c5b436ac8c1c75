import type { FoundContacts } from './contacts';

/** Browsers have none. */
export const readContacts = async (): Promise<FoundContacts> => ({ kind: 'ok', contacts: [] });
