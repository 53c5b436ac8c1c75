import { AppConfig } from './config';
import { type Body, type Fields, HttpClient, type HttpFailure } from './http';
import { type Path, path, type Query, withQuery } from './path';
import { knowHost } from './sendOnce';

/** Every answer, whatever its status. */
export interface Reply {
  status: number;
  body?: Body;
  /** What was asked, without its values: for reports. */
  path?: string;
}

/** Thrown when no answer came, and for nothing else. `isGet` where it was only to read something. */
export class NoAnswer extends Error {
  override name = 'NoAnswer';
  constructor(
    readonly path?: string,
    readonly isGet = false,
  ) {
    super('No answer');
  }
}

/** Absent on the few requests that a signed-out user may make. */
export type Token = string | null;

type Method = keyof typeof HttpClient;

/**
 * The requests of one host. All ask for JSON; `postForm` sends fields, the others send JSON. What changes something goes
 * out once: `harmless` is an address at which a POST does nothing, to find out how.
 */
export function createApi(base: string, harmless?: Path) {
  if (harmless) knowHost(base + harmless.text);

  async function request(
    method: Method,
    path: Path,
    token: Token,
    body?: Fields | FormData,
    { type = 'application/json', isCharge = false } = {},
  ): Promise<Reply> {
    const host = path.isFromRoot ? new URL(base).origin : base;
    const sent = HttpClient[method](host + path.text).set('Accept', 'application/json');
    // With a token or this type browsers ask the host first whether they may: the maps web services refuse that.
    if (token || method !== 'get') sent.set('Content-Type', type);
    if (token) sent.set('Authorization', `Bearer ${token}`);
    if (body) sent.send(body);
    if (isCharge) sent.charge();
    const response = await sent.catch((failure: HttpFailure) => failure.response);
    if (!response) throw new NoAnswer(path.template, method === 'get');
    return { status: response.status, body: response.body, path: path.template };
  }

  return {
    get: (path: Path, token: Token, query: Query = {}) => request('get', withQuery(path, query), token),
    post: (path: Path, token: Token, body?: Fields) => request('post', path, token, body),
    put: (path: Path, token: Token, body?: Fields) => request('put', path, token, body),
    del: (path: Path, token: Token, body?: Fields) => request('del', path, token, body),
    patch: (path: Path, token: Token, body?: Fields) => request('patch', path, token, body),
    /** Fields by default; a `FormData` goes as a multipart form. */
    postForm: (path: Path, token: Token, body: Fields | FormData) =>
      request('post', path, token, body, { type: 'application/x-www-form-urlencoded' }),
    /** A POST that costs money at once, or that nobody wants twice: without a connection it doesn't go out at all. */
    charge: (path: Path, token: Token, body?: Fields) =>
      request('post', path, token, body, { isCharge: true }),
  };
}

/** The platform's main host. */
export const api = createApi(AppConfig.API_URL, path`/api/wallet/payment/methods`);
