import type { Sending } from './sendOnce';

/**
 * Browsers send a request again by themselves when a connection breaks that they had used before, and the first one
 * may have arrived. They can't where its body is a stream, so whatever changes something gets one. That takes a browser
 * that streams, and a host that speaks HTTP/2.
 */

type Streamed = RequestInit & { duplex: 'half' };

/** The first bit is taken when the request is about to leave, and never where the connection takes no streams. */
function streamed(request: RequestInit, onTaken: (size: number) => void): Streamed {
  // This writes the boundary of a form.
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

/** Other browsers take the stream for a text. */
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
 * Unclear is whether streams have arrived that left the device. Without an answer nothing is known, not even whether there
 * is a connection.
 */
type Finding = 'streams' | 'texts' | 'unclear' | 'no answer';

/** How long it may take to find something out, and how long whatever costs nothing waits for it. */
const LONGEST = 15_000;
const SHORT = 1000;
/** How long it counts what a host takes while its answers can't be read. */
const FOR_NOW = 60_000;

/** The page learns no more of the answer than that there is one: then its status is 0. */
const unread = (request: RequestInit): RequestInit => ({ ...request, mode: 'no-cors' });

/** Finds out what a host takes. */
class Host {
  private finding: Promise<Finding> | undefined;

  constructor(private readonly harmless: string) {}

  find(): Promise<Finding> {
    this.finding ??= this.findOut();
    return this.finding;
  }

  forget(): void {
    this.finding = undefined;
  }

  private async findOut(): Promise<Finding> {
    let isReadable = true;
    let hasLeft = false;
    const follow = () => {
      hasLeft = true;
    };
    // A stream that gets lost tells nothing: it is up to the host only if none of three arrives, but all else does.
    for (let turn = 0; turn < 3; turn += 1) {
      const status = await this.ask(request => streamed(request, follow));
      if (status) return status === 411 || status === 501 ? 'texts' : 'streams';
      const [read, any] = await Promise.all([this.ask(), this.ask(unread)]);
      if (read === undefined && any === undefined) {
        this.forget();
        return 'no answer';
      }
      isReadable &&= read !== undefined;
    }
    if (isReadable) return 'texts';
    // Some hosts let the page read good answers only. But it may have been a gateway's, while the host was down.
    setTimeout(() => this.forget(), FOR_NOW);
    return hasLeft ? 'unclear' : 'texts';
  }

  private async ask(shape = (request: RequestInit) => request): Promise<number | undefined> {
    const signal = AbortSignal.timeout(LONGEST);
    const request: RequestInit = { method: 'POST', body: '{}', credentials: 'omit', signal };
    return fetch(this.harmless, shape(request)).then(
      ({ status }) => status,
      () => undefined,
    );
  }
}

/** By their origins. */
const hosts = new Map<string, Host>();

export function knowHost(harmless: string): void {
  if (!harmless.startsWith('https:') || !canStream()) return;
  const { origin } = new URL(harmless);
  if (!hosts.has(origin)) hosts.set(origin, new Host(harmless));
}

/** An answer in the host's place, with status 0: nothing has left the device. */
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
  const finding = host.find();
  if (request.method === 'GET') return null;
  const found = await (isCharge ? finding : Promise.race([finding, soon()]));
  if (isCharge && found === 'no answer') return unsent();
  // The host may take no streams. Then nobody pays, but no text is charged twice either.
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
    const answer = await fetch(url, streamed(request, follow));
    // This address wants to know the length first.
    return answer.status === 411 ? null : answer;
  } catch (failure) {
    host.forget();
    if (hasLeft) {
      // What is read next, to learn what has become of it, would be lost on the same broken connection.
      await Promise.race([host.find(), soon()]);
      throw failure;
    }
    // The connection is gone, or another one that takes no streams.
    return isCharge && (await host.find()) !== 'texts' ? unsent() : null;
  }
}
