import type { Route } from '@playwright/test';
import { type Shape, withGaps } from '../journeys/reshape';

/** The reason in the message of every refusal. */
export const REASON = 'Not today, says rule 4711.';

export interface Fault {
  /** "shape": the platform does its work, but its response has an unexpected form. */
  kind: 'failure' | 'refusal' | 'unauthorized' | 'shape' | 'gaps' | 'late' | 'twice' | 'lost';
  /** Responds instead of the platform, which doesn't receive the request. */
  respond?: (route: Route) => unknown;
  shape?: Shape;
  /** How many milliseconds it takes until the fault shows. */
  lasts?: number;
}

const json = (status: number, body: object) => (route: Route) => route.fulfill({ status, json: body });

const isList = Array.isArray;
const shape = (change: Shape): Fault => ({ kind: 'shape', shape: change });

export const faults = {
  500: { kind: 'failure', respond: json(500, { success: false, message: 'Server error' }) },
  'empty 502': { kind: 'failure', respond: route => route.fulfill({ status: 502, body: '' }) },
  'broken JSON': {
    kind: 'failure',
    respond: route => route.fulfill({ contentType: 'application/json', body: '{"success":true,"data":{"da' }),
  },
  cut: { kind: 'failure', respond: route => route.abort('connectionreset') },
  // The application gives up after 200 seconds.
  'no response': { kind: 'failure', respond: () => {}, lasts: 205_000 },
  'refusal 422': { kind: 'refusal', respond: json(422, { success: false, message: REASON }) },
  'refusal 200': { kind: 'refusal', respond: json(200, { success: false, message: REASON }) },
  401: { kind: 'unauthorized', respond: json(401, { success: false, message: 'Unauthenticated' }) },
  'null data': shape((key, value) => (['', 'success', 'message'].includes(key) ? value : null)),
  'no lists': shape((_, value) => (isList(value) ? undefined : value)),
  'null for lists': shape((_, value) => (isList(value) ? null : value)),
  'texts for numbers': shape((_, value) => (typeof value === 'number' ? String(value) : value)),
  // Some platforms send a list like this if some of its indexes are missing.
  'records for lists': shape((_, value) =>
    isList(value) ? Object.fromEntries(value.map((row, index) => [index + 1, row])) : value,
  ),
  'records with gaps': { kind: 'gaps', shape: withGaps },
  'late, and the user has left': { kind: 'late' },
  'two taps': { kind: 'twice' },
  // Tested over HTTP/2 and on a reused connection, because browsers silently repeat requests there.
  'cut after the work': { kind: 'lost' },
} satisfies Record<string, Fault>;

export type FaultName = keyof typeof faults;
