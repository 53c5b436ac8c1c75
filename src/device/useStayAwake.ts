import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect, useId } from 'react';
import { useInFront } from './useInFront';

/**
 * Keeps the screen from dimming and locking while the component is mounted. Browsers may refuse,
 * and drop the wake lock whenever the user leaves the tab, so it is requested again afterwards.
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
