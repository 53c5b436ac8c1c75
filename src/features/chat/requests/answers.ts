import type { Reply } from '#/core/api';
import { isOff } from '#/core/read';

/** How conversations treat an expired sign-in: like any other refusal. */
export const unauthorized = 'refuse';

/** Some requests are answered without a "yes", or with nothing at all. A "no" counts, and so does what can't be read. */
export const isAnsweredOrEmpty = ({ status, body }: Reply): boolean =>
  status === 200 && body !== undefined && !isOff(body?.success);
