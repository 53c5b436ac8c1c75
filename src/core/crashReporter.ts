import { AppConfig } from './config';
import type { ReportContext } from './report';

type Notify = (error: Error, context: ReportContext) => void;

let reporter: Promise<Notify> | undefined;

/** Loaded after the first scene is up. Breadcrumbs of requests and logs stay off: they would carry addresses with values. */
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
    if (process.env.NODE_ENV === 'production' && process.env.EXPO_PUBLIC_PLATFORM !== 'local')
      reporter ??= load();
  },
  notify(error: Error, context: ReportContext): void {
    if (reporter) reporter.then(notify => notify(error, context)).catch(() => {});
    else console.warn(error.message, context);
  },
};
