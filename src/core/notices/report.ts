import { crashReporter } from './crashReporter';

/** All that a failure report may contain: no addresses with values, no bodies, no headers. */
export interface ReportContext {
  operation?: string;
  /** The address without its values. */
  path?: string;
  status?: number;
  /** The name of the exception. Its message might contain parts of a response. */
  cause?: string;
}

/** Sends a failure to the crash reporter. A failed request has no exception: its context describes it. */
export function report(failure: unknown, context: ReportContext = {}): void {
  const error = failure instanceof Error ? failure : new Error(`${context.operation ?? 'Request'} failed`);
  crashReporter.notify(error, context);
}
