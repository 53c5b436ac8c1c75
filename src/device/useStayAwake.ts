import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect, useId } from 'react';

/** The screen neither dims nor locks as long as the caller is there. A browser may decline. */
export function useStayAwake() {
  const id = useId();
  useEffect(() => {
    const start = activateKeepAwakeAsync(id).catch(() => {});
    return () => {
      start.then(() => deactivateKeepAwake(id)).catch(() => {});
    };
  }, [id]);
}
