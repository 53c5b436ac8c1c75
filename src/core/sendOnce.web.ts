type Streamed = RequestInit & { duplex: 'half' };

let takesStreams = false;

/** Null where the browser takes the stream for a text. */
function streamedRequest(url: string): Request | null {
  let isKnown = false;
  const request = new Request(url, {
    method: 'POST',
    credentials: 'omit',
    body: new Blob(['{}']).stream(),
    get duplex() {
      isKnown = true;
      return 'half';
    },
  } as Streamed);
  return isKnown && !request.headers.has('content-type') ? request : null;
}

/**
 * Browsers send a POST again by themselves when a connection breaks that they had used before, and the first
 * one may have arrived. Over HTTP/2 they can't do that with a streamed body.
 */
export const sendOnce = {
  /**
   * Finds out whether browser and platform take streams: later on, a refused one would look like a broken
   * connection. `readOnly` is an address at which a POST does nothing.
   */
  async prepare(readOnly: string): Promise<void> {
    if (takesStreams || !readOnly.startsWith('https:')) return;
    try {
      const request = streamedRequest(readOnly);
      if (request) takesStreams = [401, 404, 405].includes((await fetch(request)).status);
    } catch {
      // Not now: the next payment asks again.
    }
  },

  body: (text = ''): RequestInit =>
    takesStreams ? ({ body: new Blob([text]).stream(), duplex: 'half' } as Streamed) : { body: text },
};
