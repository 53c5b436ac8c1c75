import { useEffect, useState } from 'react';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { report } from '#/core/notices/report';
import { type CodeUpdates, codeUpdates } from '#/device/codeUpdates';
import { type Shown, updateCode } from './updateCode';

/** Checks for new code once, at the start, and covers the application while the code is downloaded. */
export function CodeUpdate({ updates = codeUpdates }: { updates?: CodeUpdates }) {
  const [{ processProd, restartTitle }, show] = useState<Shown>({});
  useEffect(() => {
    updateCode(updates, show).catch(failure => report(failure, { operation: 'update the code' }));
  }, [updates]);
  return (
    <SpinnerOverlay
      loadingStatus={processProd !== undefined}
      downloadProgress={processProd}
      restartTitle={restartTitle}
    />
  );
}
