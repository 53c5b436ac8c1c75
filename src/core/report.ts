import { crashReporter } from './crashReporter';

/** What may leave the device about a failure: no addresses with values, no bodies, no headers. */
export interface ReportContext {
  operation?: string;
  /** The address without its values. */
  path?: string;
  status?: number;
  /** The kind of exception, where its message might quote an answer. */
  cause?: string;
}

/** Tells the crash reporter. A failed request has no exception of its own to show: its context names it. */
export function report(failure: unknown, context: ReportContext = {}): void {
  const error = failure instanceof Error ? failure : new Error(`${context.operation ?? 'Request'} failed`);
  crashReporter.notify(error, context);
}
