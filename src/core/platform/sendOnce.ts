export interface Sending {
  /** The request costs money: it waits until the host is tested, and isn't sent without a connection. */
  isCharge?: boolean;
  /** Gets the part that has been sent, from 0 to 1. */
  onProgress?: (part: number) => void;
}

/**
 * For a request that changes something: sends it so that the browser can't repeat it. Null if that isn't
 * possible or necessary: then the host has done nothing yet, and the caller sends the request itself. On phones
 * always null: on Android `modules/send-once` protects all requests.
 */
export const sendOnce = async (
  _url: string,
  _request: RequestInit,
  _sending?: Sending,
): Promise<Response | null> => null;

/** Registers an address where a POST has no effect, to test whether its host accepts streamed bodies. */
export const registerHost = (_testUrl: string): void => {};
