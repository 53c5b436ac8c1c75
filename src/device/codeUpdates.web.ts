import type { CodeUpdates } from './codeUpdates';

/** A browser gets the newest code whenever it loads the page. */
export const codeUpdates: CodeUpdates = {
  check: async () => null,
  synchronise: async () => false,
  restart: async () => location.reload(),
};
