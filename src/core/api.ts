import { AppConfig } from './config';
import { type Body, type Fields, HttpClient, type HttpFailure } from './http';
import { type Path, type Query, withQuery } from './path';
import { sendOnce } from './sendOnce';

/** Every answer, whatever its status. */
export interface Reply {
  status: number;
  body?: Body;
  /** What was asked, without its values: for reports. */
  path?: string;
}

/** Thrown when no answer came, and for nothing else. */
export class NoAnswer extends Error {
  override name = 'NoAnswer';
  constructor(readonly path?: string) {
    super('No answer');
  }
}

/** Absent on the few requests that a signed-out user may make. */
export type Token = string | null;

type Method = keyof typeof HttpClient;

/** The requests of one host. All ask for JSON; `postForm` sends fields, the others send JSON. */
export function createApi(base: string) {
  async function request(
    method: Method,
    path: Path,
    token: Token,
    body?: Fields | FormData,
    { type = 'application/json', isForOnce = false } = {},
  ): Promise<Reply> {
    const host = path.isFromRoot ? new URL(base).origin : base;
    const sent = HttpClient[method](host + path.text)
      .set('Accept', 'application/json')
      .set('Content-Type', type);
    if (token) sent.set('Authorization', `Bearer ${token}`);
    if (body) sent.send(body);
    if (isForOnce) sent.once();
    const response = await sent.catch((failure: HttpFailure) => failure.response);
    if (!response) throw new NoAnswer(path.template);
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
    /** For what costs money: browsers shall not repeat it by themselves, see `sendOnce`. */
    postOnce: (path: Path, token: Token, body?: Fields) =>
      request('post', path, token, body, { isForOnce: true }),
    /** To be called where such a request may follow. */
    prepareOnce: () => sendOnce.prepare(`${base}/api/wallet/payment/methods`),
  };
}

/** The platform's main host. */
export const api = createApi(AppConfig.API_URL);
