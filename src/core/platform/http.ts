/** The HTTP client for all services. Its errors never contain the sent data. Uploads are in `upload.ts`. */

import { sendOnce } from './sendOnce';

const TIME_OUT = 200_000;
const FORM = 'application/x-www-form-urlencoded';
const JSON_TYPE = 'application/json';

// biome-ignore lint/suspicious/noExplicitAny: each operation declares the type of its response
export type Body = any;

export interface HttpResponse {
  status: number;
  statusCode: number;
  /** The parsed JSON; null if the response is empty, undefined if it isn't JSON. */
  body?: Body;
  /** Set when the status is a failure. */
  error?: string;
}

/** Without a response, `status` and `response` are missing. */
export interface HttpFailure {
  status?: number;
  response?: HttpResponse;
}

/** The fields of a request: an object of any type. */
export type Fields = object;

/** Single halves of surrogate pairs, as in a text that was cut inside an emoji. Full pairs don't match. */
const HALVES = /[\ud800-\udfff]/gu;

/** Encodes like `URLSearchParams`, which on phones is slow JavaScript: a document would block for seconds. */
function encode(text: string): string {
  let encoded: string;
  try {
    encoded = encodeURIComponent(text);
  } catch {
    encoded = encodeURIComponent(text.replace(HALVES, '\ufffd'));
  }
  // Test first: replacing takes as long as all the rest, and documents contain none of these characters.
  if (!/[ !'()~]/.test(text)) return encoded;
  return encoded
    .replace(/%20/g, '+')
    .replace(/[!'()~]/g, sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);
}

function formEncode(fields: Fields): string {
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encode(key)}=${encode(String(value))}`)
    .join('&');
}

export function parse(text: string): Body {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

class HttpRequest implements PromiseLike<HttpResponse> {
  private readonly headers = new Map([['content-type', FORM]]);
  private payload: string | FormData | undefined;
  private response: Promise<HttpResponse> | undefined;
  private isCharge = false;

  constructor(
    private readonly method: string,
    private readonly url: string,
  ) {}

  set(name: string, value: string): this {
    this.headers.set(name.toLowerCase(), value);
    return this;
  }

  /** Encodes a record for the current content type, so set that first. Texts and forms are sent unchanged. */
  send(body: Fields | string | FormData): this {
    if (body instanceof FormData) {
      // `fetch` sets the content type of a form itself, with the boundary.
      this.headers.delete('content-type');
      this.payload = body;
    } else if (typeof body === 'string') {
      this.payload = body;
    } else {
      this.payload = this.headers.get('content-type') === JSON_TYPE ? JSON.stringify(body) : formEncode(body);
    }
    return this;
  }

  /** For requests that cost money: see `isCharge` in `sendOnce.ts`. */
  charge(): this {
    this.isCharge = true;
    return this;
  }

  // biome-ignore lint/suspicious/noThenProperty: `await` sends the request
  then<Result = HttpResponse, Caught = never>(
    onResponse?: ((response: HttpResponse) => Result | PromiseLike<Result>) | null,
    onFailure?: ((failure: HttpFailure) => Caught | PromiseLike<Caught>) | null,
  ): Promise<Result | Caught> {
    return this.getResponse().then(onResponse, onFailure);
  }

  catch<Caught>(
    onFailure: (failure: HttpFailure) => Caught | PromiseLike<Caught>,
  ): Promise<HttpResponse | Caught> {
    return this.getResponse().catch(onFailure);
  }

  /** Like `then`, with one callback. Nothing uses this yet. */
  finish(callback: (failure?: HttpFailure, response?: HttpResponse) => void): void {
    this.getResponse().then(
      response => callback(undefined, response),
      (failure: HttpFailure) => callback(failure, failure.response),
    );
  }

  /** The request is sent only once, even if several callers wait for it. */
  private getResponse(): Promise<HttpResponse> {
    this.response ??= this.run();
    return this.response;
  }

  private async run(): Promise<HttpResponse> {
    const response = await this.exchange();
    if (response.status >= 200 && response.status < 300) return response;
    throw { status: response.status, response } satisfies HttpFailure;
  }

  private async exchange(): Promise<HttpResponse> {
    const abortController = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    // On iPhones a broken response never ends, not even after an abort. So the timeout itself rejects.
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(() => {
        abortController.abort();
        reject();
      }, TIME_OUT);
    });
    try {
      return await Promise.race([this.receive(abortController.signal), timeout]);
    } catch {
      throw {} satisfies HttpFailure;
    } finally {
      clearTimeout(timer);
    }
  }

  private async receive(signal: AbortSignal): Promise<HttpResponse> {
    const request: RequestInit = {
      method: this.method,
      headers: Object.fromEntries(this.headers),
      body: this.payload,
      signal,
      cache: 'no-store',
      credentials: 'omit',
    };
    const { isCharge } = this;
    const response = (await sendOnce(this.url, request, { isCharge })) ?? (await fetch(this.url, request));
    const body = parse(await response.text());
    const { status } = response;
    return { status, statusCode: status, body, ...(response.ok ? {} : { error: `HTTP ${status}` }) };
  }
}

const builder = (method: string) => (url: string) => new HttpRequest(method, url);

export const HttpClient = {
  get: builder('GET'),
  put: builder('PUT'),
  post: builder('POST'),
  del: builder('DELETE'),
  patch: builder('PATCH'),
};
