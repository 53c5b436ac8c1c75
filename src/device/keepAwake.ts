import { useKeepAwake as useLock } from 'expo-keep-awake';

/** The screen neither dims nor locks while the component is there, where the device can do that. */
export function useKeepAwake(): void {
  useLock(undefined, { suppressDeactivateWarnings: true });
}
