import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect, useId } from 'react';
import { useInFront } from './useInFront';

/**
 * The screen neither dims nor locks as long as the caller is there. A browser may decline, and forgets it whenever the
 * user looks elsewhere.
 */
export function useStayAwake() {
  const id = useId();
  const isInFront = useInFront();
  useEffect(() => {
    if (!isInFront) return;
    const start = activateKeepAwakeAsync(id).catch(() => {});
    return () => {
      start.then(() => deactivateKeepAwake(id)).catch(() => {});
    };
  }, [id, isInFront]);
}
