import { createContext } from 'react';

/** The colour of texts and icons on a coloured bar. Undefined elsewhere, where they have their own colours. */
export const BarTextColorContext = createContext<string | undefined>(undefined);
