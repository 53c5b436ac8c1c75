import type { PlatformResponse } from '#/core/platform/api';
import { isOff } from '#/core/platform/read';

/** For chat requests, a 401 is a refusal like any other and doesn't end the session. */
export const unauthorized = 'refuse';

/** Accepts responses that lack `success` or are empty, but no explicit failure and no unreadable body. */
export const isOkOrEmpty = ({ status, body }: PlatformResponse): boolean =>
  status === 200 && body !== undefined && !isOff(body?.success);
