import { AppConfig } from '../platform/config';
import { whenQuiet } from '../quiet';
import type { ReportContext } from './report';

type Notify = (error: Error, context: ReportContext) => void;

let reporter: Promise<Notify> | undefined;
let isWanted = false;

/** Reports uncaught errors until the reporter has loaded: from then on it catches them itself. */
const hearError = ({ error }: ErrorEvent) => crashReporter.notify(error, { operation: 'run' });

/**
 * Loads the reporter after the start, so as not to slow it down. Breadcrumbs of requests and logs stay off,
 * because they would contain addresses with personal values.
 */
async function load(): Promise<Notify> {
  const { default: Bugsnag } = await import('./crashClient');
  Bugsnag.start({
    apiKey: AppConfig.BUGSNAG_ID,
    appVersion: AppConfig.APP_VERSION,
    enabledBreadcrumbTypes: ['error', 'state'],
  });
  globalThis.removeEventListener?.('error', hearError);
  return (error, context) => Bugsnag.notify(error, event => event.addMetadata('request', { ...context }));
}

/** If the reporter can't be loaded, as in a browser that is offline, errors aren't reported. */
function getReporter(): Promise<Notify> {
  reporter ??= load().catch(() => () => {});
  return reporter;
}

export const crashReporter = {
  /** Development builds only write to the console. */
  start(): void {
    const isDeployed = process.env.NODE_ENV === 'production' && process.env.EXPO_PUBLIC_PLATFORM !== 'local';
    if (!isDeployed) return;
    isWanted = true;
    globalThis.addEventListener?.('error', hearError);
    whenQuiet().then(getReporter);
  },
  notify(error: Error, context: ReportContext): void {
    if (isWanted) getReporter().then(notify => notify(error, context));
    else console.warn(error.message, context);
  },
};
