import { createContext } from 'react';

/** The colour of texts and icons on a coloured bar. Undefined elsewhere, where they have their own colours. */
export const OnBarContext = createContext<string | undefined>(undefined);
