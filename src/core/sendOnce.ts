export interface Sending {
  /** It costs money: it goes out only when it is sure that it can't do so twice. */
  isCharge?: boolean;
  /** Hears which part has been sent, from 0 to 1. */
  onProgress?: (part: number) => void;
}

/**
 * Sends what changes something so that it can't go out twice. Null where that isn't possible or needn't be seen to:
 * then nothing has gone out yet. On phones `modules/send-once` does it for all requests.
 */
export const sendOnce = async (
  _url: string,
  _request: RequestInit,
  _sending?: Sending,
): Promise<Response | null> => null;

/** Names an address of a host at which a POST does nothing: there it is found out what the host takes. */
export const knowHost = (_harmless: string): void => {};
