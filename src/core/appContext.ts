import { createContext, use } from 'react';
import { type AppState, app, appFunctions } from './app';

export type AppContextValue = AppState & typeof appFunctions;

export const AppContext = createContext<AppContextValue>({ ...app.get(), ...appFunctions });

export const useApp = (): AppContextValue => use(AppContext);
