import { AppConfig } from './config';
import { whenQuiet } from './quiet';
import type { ReportContext } from './report';

type Notify = (error: Error, context: ReportContext) => void;

let reporter: Promise<Notify> | undefined;
let isWanted = false;

/** Once it is there, the reporter hears of such errors by itself. */
const hearError = ({ error }: ErrorEvent) => crashReporter.notify(error, { operation: 'run' });

/** Its code doesn't hold up the start. Breadcrumbs of requests and logs stay off: they would carry addresses with values. */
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

/** A browser that was offline then can't load the reporter: errors go unreported. */
function getReporter(): Promise<Notify> {
  reporter ??= load().catch(() => () => {});
  return reporter;
}

export const crashReporter = {
  /** A development build only writes to its console. */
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
