import { crashReporter } from './crashReporter';

/** What may leave the device about a failure: no addresses with values, no bodies, no headers. */
export interface ReportContext {
  operation?: string;
  /** The address without its values. */
  path?: string;
  status?: number;
}

/** Tells the crash reporter. Only a real exception's own message goes along; a failed request is named by its context. */
export function report(failure: unknown, context: ReportContext = {}): void {
  const error = failure instanceof Error ? failure : new Error(`${context.operation ?? 'Request'} failed`);
  crashReporter.notify(error, context);
}
