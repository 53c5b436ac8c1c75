import { requireOptionalNativeModule } from 'expo';

interface AppBadge {
  set: (count: number) => Promise<void>;
}

/** Only iOS leaves the number to the application; Android's launchers count its notifications themselves. */
const appBadge = requireOptionalNativeModule<AppBadge>('AppBadge');

/** Shows a number on the application's icon; 0 removes it. */
export function setBadge(count: number): void {
  appBadge?.set(count).catch(() => {});
}
