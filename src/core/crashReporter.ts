import { AppConfig } from './config';
import type { ReportContext } from './report';

type Notify = (error: Error, context: ReportContext) => void;

let reporter: Promise<Notify> | undefined;

/** Its code doesn't hold up the start. Breadcrumbs of requests and logs stay off: they would carry addresses with values. */
async function load(): Promise<Notify> {
  const { default: Bugsnag } = await import('./crashClient');
  Bugsnag.start({
    apiKey: AppConfig.BUGSNAG_ID,
    appVersion: AppConfig.APP_VERSION,
    enabledBreadcrumbTypes: ['error', 'state'],
  });
  return (error, context) => Bugsnag.notify(error, event => event.addMetadata('request', { ...context }));
}

export const crashReporter = {
  /** A development build only writes to its console. */
  start(): void {
    const isDeployed = process.env.NODE_ENV === 'production' && process.env.EXPO_PUBLIC_PLATFORM !== 'local';
    // A browser that was offline at the start can't load the reporter: errors then go unreported.
    if (isDeployed) reporter ??= load().catch(() => () => {});
  },
  notify(error: Error, context: ReportContext): void {
    if (reporter) reporter.then(notify => notify(error, context));
    else console.warn(error.message, context);
  },
};
