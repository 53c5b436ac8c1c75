import { Http2ServerResponse } from 'node:http2';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Http2Bindings, HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, HonoRequest, MiddlewareHandler } from 'hono';

/** Makes requests fail. With only a `delay`, the response is normal but late. */
export interface Fault {
  method?: string;
  /** An exact path, or a prefix that ends in "*". */
  path: string;
  /** How many requests this affects. If missing, all of them until the faults are cleared. */
  times?: number;
  /** In milliseconds. */
  delay?: number;
  status?: number;
  /** An object is sent as JSON; "" gives a response without a body. */
  body?: string | object;
  /** Sends JSON that breaks off in the middle. */
  broken?: boolean;
  /** Sends no response at all: the connection is cut. */
  drop?: boolean;
  /** Does the work before the request fails. Without `status`, `body` or `broken` the connection is cut. */
  after?: boolean;
}

export function applyFaults(faults: () => Fault[]): MiddlewareHandler {
  return async (context, next) => {
    const fault = faults().find(candidate => meets(candidate, context.req));
    if (!fault) return next();
    if (fault.times !== undefined) fault.times -= 1;
    if (fault.delay) await sleep(fault.delay);
    const response = badResponse(fault);
    if (fault.after || !(response || fault.drop)) await next();
    if (response) context.res = response;
    else if (fault.drop || fault.after) cut(context);
  };
}

function meets({ times, method, path }: Fault, req: HonoRequest) {
  if (times === 0 || req.path.startsWith('/local/')) return false;
  if (method && method.toUpperCase() !== req.method) return false;
  return path.endsWith('*') ? req.path.startsWith(path.slice(0, -1)) : req.path === path;
}

function badResponse({ status, body, broken }: Fault) {
  if (broken) return jsonResponse('{"success":true,"data":{"da', status);
  if (body !== undefined) {
    return jsonResponse(typeof body === 'string' ? body : JSON.stringify(body), status);
  }
  if (status) return jsonResponse('{"success":false,"message":"Server error"}', status);
}

function jsonResponse(body: string, status = 200) {
  return new Response(body || null, { status, headers: { 'Content-Type': 'application/json' } });
}

function cut(context: Context<{ Bindings: HttpBindings | Http2Bindings }>) {
  const { outgoing } = context.env;
  (outgoing instanceof Http2ServerResponse ? outgoing.stream.session : outgoing)?.destroy();
  context.res = RESPONSE_ALREADY_SENT;
}
