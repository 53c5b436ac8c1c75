import type { Sending } from './sendOnce';

/**
 * If a connection breaks that was used before, browsers send the request again by themselves, although the
 * first one may have arrived. They can't do so if the body is a stream, so requests that change something are
 * streamed. This needs a browser that supports it and a host with HTTP/2.
 */

type Streamed = RequestInit & { duplex: 'half' };

/**
 * Turns the body into a stream. The first `onTaken` means that the request is leaving the device. It is never
 * called if the connection doesn't support streams.
 */
function streamed(request: RequestInit, onTaken: (size: number) => void): Streamed {
  // `Response` encodes a form and sets its boundary.
  const { body, headers } = new Response(request.body ?? '');
  const reader = (body as ReadableStream<Uint8Array>).getReader();
  const stream = new ReadableStream<Uint8Array>(
    {
      async pull(controller) {
        const { value } = await reader.read();
        onTaken(value?.length ?? 0);
        if (value) controller.enqueue(value);
        else controller.close();
      },
    },
    { highWaterMark: 0 },
  );
  const type = headers.get('content-type') ?? '';
  return { ...request, headers: { 'content-type': type, ...request.headers }, body: stream, duplex: 'half' };
}

/** Browsers without streamed bodies convert the stream to a text, and then set a content type. */
function canStream(): boolean {
  let isKnown = false;
  const request = new Request('https://host', {
    method: 'POST',
    body: new ReadableStream(),
    get duplex() {
      isKnown = true;
      return 'half';
    },
  } as Streamed);
  return isKnown && !request.headers.has('content-type');
}

/**
 * Which bodies the host accepts. "unclear": streams have left the device, but may not have arrived. "no
 * response": perhaps there is no connection.
 */
type AcceptedBodies = 'streams' | 'texts' | 'unclear' | 'no response';

/** In milliseconds: the timeout of a test, and how long a request that costs nothing waits for its result. */
const LONGEST = 15_000;
const SHORT = 1000;
/** In milliseconds: how long a result is valid if the page couldn't read the host's responses. */
const FOR_NOW = 60_000;

/** With "no-cors" the page can't read the response, but learns that there is one: its status is 0. */
const unread = (request: RequestInit): RequestInit => ({ ...request, mode: 'no-cors' });

/** Tests which bodies a host accepts. */
class Host {
  private acceptedBodies: Promise<AcceptedBodies> | undefined;

  constructor(private readonly testUrl: string) {}

  getAcceptedBodies(): Promise<AcceptedBodies> {
    this.acceptedBodies ??= this.testHost();
    return this.acceptedBodies;
  }

  forget(): void {
    this.acceptedBodies = undefined;
  }

  private async testHost(): Promise<AcceptedBodies> {
    let isReadable = true;
    let hasLeft = false;
    const follow = () => {
      hasLeft = true;
    };
    // One lost stream proves nothing. If three fail and normal requests arrive, the host takes no streams.
    for (let turn = 0; turn < 3; turn += 1) {
      const status = await this.ask(request => streamed(request, follow));
      if (status) return status === 411 || status === 501 ? 'texts' : 'streams';
      const [read, any] = await Promise.all([this.ask(), this.ask(unread)]);
      if (read === undefined && any === undefined) {
        this.forget();
        return 'no response';
      }
      isReadable &&= read !== undefined;
    }
    if (isReadable) return 'texts';
    // Some hosts let the page read only successful responses. But an unreadable one may also come from a
    // gateway while the host is down, so test again later.
    setTimeout(() => this.forget(), FOR_NOW);
    return hasLeft ? 'unclear' : 'texts';
  }

  private async ask(shape = (request: RequestInit) => request): Promise<number | undefined> {
    const signal = AbortSignal.timeout(LONGEST);
    const request: RequestInit = { method: 'POST', body: '{}', credentials: 'omit', signal };
    return fetch(this.testUrl, shape(request)).then(
      ({ status }) => status,
      () => undefined,
    );
  }
}

/** The tested hosts by their origin. */
const hosts = new Map<string, Host>();

export function registerHost(testUrl: string): void {
  if (!testUrl.startsWith('https:') || !canStream()) return;
  const { origin } = new URL(testUrl);
  if (!hosts.has(origin)) hosts.set(origin, new Host(testUrl));
}

/** A response with status 0. It means that nothing has left the device. */
const unsent = () => Response.error();

const soon = () => new Promise<undefined>(resolve => setTimeout(resolve, SHORT));

const sizeOf = (body: RequestInit['body']) =>
  body instanceof FormData
    ? [...body.values()].reduce((sum, part) => sum + (typeof part === 'string' ? part.length : part.size), 1)
    : 1;

export async function sendOnce(
  url: string,
  request: RequestInit,
  { isCharge, onProgress }: Sending = {},
): Promise<Response | null> {
  const host = hosts.get(new URL(url).origin);
  if (!host) return null;
  const finding = host.getAcceptedBodies();
  if (request.method === 'GET') return null;
  const found = await (isCharge ? finding : Promise.race([finding, soon()]));
  if (isCharge && found === 'no response') return unsent();
  // If it is unclear, a payment is still streamed. It may fail, but is never charged twice.
  if (found !== 'streams' && !(isCharge && found === 'unclear')) return null;

  const size = sizeOf(request.body);
  let taken = 0;
  let hasLeft = false;
  const follow = (bytes: number) => {
    hasLeft = true;
    taken += bytes;
    onProgress?.(Math.min(taken / size, 1));
  };
  try {
    const response = await fetch(url, streamed(request, follow));
    // With 411 the host asks for the length of the body, which a stream doesn't have.
    return response.status === 411 ? null : response;
  } catch (failure) {
    host.forget();
    if (hasLeft) {
      // Wait for a new connection: on the broken one the caller couldn't check what became of the request.
      await Promise.race([host.getAcceptedBodies(), soon()]);
      throw failure;
    }
    // Nothing was sent: there is no connection, or only one that doesn't support streams.
    return isCharge && (await host.getAcceptedBodies()) !== 'texts' ? unsent() : null;
  }
}
