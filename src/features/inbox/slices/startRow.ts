import type { Reply } from '#/core/api';
import { isOn, numberOf } from '#/core/read';
import type { StartedConversation } from '../records';

/** Why a conversation was refused stands in one of several places. */
export function withReason(reply: Reply): Reply {
  const { body } = reply;
  const reasons = [body?.message, body?.data?.message, body?.data?.msg, body?.obj?.message];
  const message = reasons.find(reason => typeof reason === 'string' && reason);
  return message ? { ...reply, body: { ...body, message } } : reply;
}

/** What both requests that start a conversation have in common. Who asks tells of a failure. */
export const startRow = {
  accept: ({ status, body }: Reply) =>
    status >= 200 && status < 300 && isOn(body?.success ?? Boolean(body?.obj?.id)),
  pick: (body: { obj: StartedConversation }): StartedConversation => ({
    ...body.obj,
    id: numberOf(body.obj.id),
  }),
  notice: 'none',
  unauthorized: 'refuse',
} as const;
