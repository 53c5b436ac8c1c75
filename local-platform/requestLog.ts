/*
 * Records requests in a list that the caller supplies, before later middleware and the handlers
 * run. The list is fetched anew for each request because a reset replaces it. Beyond 500 entries
 * the oldest is dropped.
 */
import type { MiddlewareHandler } from 'hono';
import { type Fields, readBody } from './request';

export interface LoggedRequest {
  method: string;
  path: string;
  query: Fields;
  body: Fields;
}

const MOST_REQUESTS = 500;
const LONGEST_TEXT = 1000;
const FILES = /^\/(local|cdn|_expo|assets)\//;
/**
 * The position of `pin` matters: `user_pin` is masked, `shipping` is not.
 */
const SECRET = /password|(^|_)(otp|pin)$|Pin$|one_time_pin|card_?number|cvv|token/i;

/** Keeps what the application sent, without the secrets in it. */
export function logRequests(requests: () => LoggedRequest[]): MiddlewareHandler {
  return async ({ req }, next) => {
    if (!FILES.test(req.path)) {
      const kept = requests();
      kept.push({
        method: req.method,
        path: req.path,
        query: withoutSecrets(req.query()),
        body: withoutSecrets(await readBody(req)),
      });
      if (kept.length > MOST_REQUESTS) kept.shift();
    }
    await next();
  };
}

function withoutSecrets(fields: Fields): Fields {
  const text = JSON.stringify(fields, (key, value) => {
    // Tested before the value, so a whole object under such a key is masked.
    if (SECRET.test(key)) return '***';
    if (value instanceof File) return { name: value.name, type: value.type, size: value.size };
    return typeof value === 'string' ? value.slice(0, LONGEST_TEXT) : value;
  });
  return JSON.parse(text);
}
