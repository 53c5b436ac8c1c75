import { createContext, use } from 'react';
import { type Branding, brandingOf } from '../formats/colors';
import { type AppState, app, appFunctions } from './app';

export type AppContextValue = Omit<AppState, 'business'> & { business: Branding } & typeof appFunctions;

export const AppContext = createContext<AppContextValue>({
  ...app.get(),
  business: brandingOf(app.get().business),
  ...appFunctions,
});

export const useApp = (): AppContextValue => use(AppContext);
