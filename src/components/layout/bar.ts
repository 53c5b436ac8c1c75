import { createContext } from 'react';

/** On a bar in some colour: what texts and icons on it are drawn in. Elsewhere they have colours of their own. */
export const OnBarContext = createContext<string | undefined>(undefined);
