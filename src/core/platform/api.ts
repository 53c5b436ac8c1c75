import { AppConfig } from './config';
import { type Body, type Fields, HttpClient, type HttpFailure } from './http';
import { type Path, path, type Query, withQuery } from './path';
import { registerHost } from './sendOnce';

/** A response of the platform, whatever its status. */
export interface PlatformResponse {
  status: number;
  body?: Body;
  /** The requested path without its values, for error reports. */
  path?: string;
}

/** Thrown only when no response arrived. */
export class NoResponse extends Error {
  override name = 'NoResponse';
  constructor(
    readonly path?: string,
    readonly isGet = false,
  ) {
    super('No response');
  }
}

/** Null for the few requests that need no signed-in user. */
export type Token = string | null;

type Method = keyof typeof HttpClient;

/**
 * The requests of one host. They accept JSON and, except for `postForm`, send JSON. `testPath` is a path
 * where a POST has no effect: `sendOnce` tests there whether the host accepts streamed bodies.
 */
export function createApi(base: string, testPath?: Path) {
  if (testPath) registerHost(base + testPath.text);

  async function request(
    method: Method,
    path: Path,
    token: Token,
    body?: Fields | FormData,
    { type = 'application/json', isCharge = false } = {},
  ): Promise<PlatformResponse> {
    const host = path.isFromRoot ? new URL(base).origin : base;
    const sent = HttpClient[method](host + path.text).set('Accept', 'application/json');
    // In browsers a JSON content type causes a CORS preflight request, which the maps web services refuse.
    if (token || method !== 'get') sent.set('Content-Type', type);
    if (token) sent.set('Authorization', `Bearer ${token}`);
    if (body) sent.send(body);
    if (isCharge) sent.charge();
    const response = await sent.catch((failure: HttpFailure) => failure.response);
    if (!response) throw new NoResponse(path.template, method === 'get');
    return { status: response.status, body: response.body, path: path.template };
  }

  return {
    get: (path: Path, token: Token, query: Query = {}) => request('get', withQuery(path, query), token),
    post: (path: Path, token: Token, body?: Fields) => request('post', path, token, body),
    put: (path: Path, token: Token, body?: Fields) => request('put', path, token, body),
    del: (path: Path, token: Token, body?: Fields) => request('del', path, token, body),
    patch: (path: Path, token: Token, body?: Fields) => request('patch', path, token, body),
    /** Sends a record as URL-encoded fields, and a `FormData` as a multipart form. */
    postForm: (path: Path, token: Token, body: Fields | FormData) =>
      request('post', path, token, body, { type: 'application/x-www-form-urlencoded' }),
    /** A POST that costs money or must never be repeated: without a connection it isn't sent at all. */
    charge: (path: Path, token: Token, body?: Fields) =>
      request('post', path, token, body, { isCharge: true }),
  };
}

/** The platform's main host. */
export const api = createApi(AppConfig.API_URL, path`/api/wallet/payment/methods`);
