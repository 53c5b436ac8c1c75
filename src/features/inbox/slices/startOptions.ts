import type { PlatformResponse } from '#/core/platform/api';
import { isOn, numberOf } from '#/core/platform/read';
import type { StartedConversation } from '../records';

/** Copies the reason for a refusal to `message`: the platform sends it in one of several places. */
export function withReason(reply: PlatformResponse): PlatformResponse {
  const { body } = reply;
  const reasons = [body?.message, body?.data?.message, body?.data?.msg, body?.obj?.message];
  const message = reasons.find(reason => typeof reason === 'string' && reason);
  return message ? { ...reply, body: { ...body, message } } : reply;
}

/** Shared by both requests that start a conversation. Their caller reports failures. */
export const startOptions = {
  accept: ({ status, body }: PlatformResponse) =>
    status >= 200 && status < 300 && isOn(body?.success ?? Boolean(body?.obj?.id)),
  pick: (body: { obj: StartedConversation }): StartedConversation => ({
    ...body.obj,
    id: numberOf(body.obj.id),
  }),
  notice: 'none',
  unauthorized: 'refuse',
} as const;
