import { useApp } from '#/core/appContext';
import { useDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import type { Failure } from '#/core/operation';
import { router } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import type { Attachment } from '#/device/files';
import { initiateChat as initiateNamedChat } from '../slices/createChat';
import { getChannelId, initiateChat } from '../slices/inbox';
import { leaveFile } from './leftFiles';

/** Whom a conversation is with: a chat channel, a business, or what a post or a listing names by type and id. */
export type ChatTarget = { channel: number } | { business: number } | { type: string; id: number | string };

interface FirstMessage {
  text?: string;
  /** Follows once the conversation has begun, also when the user has gone on meanwhile. */
  file?: Attachment | null;
}

/** Tells the user why something failed. */
export type Tell = (failure: Failure) => void;
export const tellByAlert: Tell = ({ message }) => notify.alert('Error', message);

const UNSURE =
  'Your message may have arrived all the same. Please look into your inbox before you send it again.';

/** Who isn't told that no answer came writes the same twice. By an alert in any case: a toast is gone too soon. */
const tellUnsure: Tell = failure => tellByAlert({ ...failure, message: `${failure.message}.\n${UNSURE}` });

export interface ChatStartOptions {
  /** Sent where the user has written nothing. */
  defaultText?: string;
  /** Runs once the conversation has begun, before it opens: here a dialog closes. */
  onStarted?: () => void;
  /** Milliseconds from then until the conversation opens. */
  pause?: number;
  /** An alert by default. */
  tell?: Tell;
}

/**
 * Begins a conversation and opens it, also when the user has had one with the same target. However often it
 * is called, one message goes out at a time. `const [startChat, isStarting] = useChatStart({ defaultText: 'Hi' })`,
 * then `startChat({ business: 42 })`. It resolves with true when the conversation has begun.
 */
export function useChatStart({
  defaultText = '',
  onStarted,
  pause = 0,
  tell = tellByAlert,
}: ChatStartOptions = {}) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const isStillHere = useStillHere();
  const userId = account?.id ?? 0;

  async function begin(target: ChatTarget, message: string) {
    if ('type' in target) return dispatch(initiateNamedChat({ ...target, message }, token));
    if ('channel' in target)
      return dispatch(initiateChat({ channel_id: target.channel, message, user_id: userId }, token));
    const found = await dispatch(getChannelId(target.business, token));
    // The message itself hasn't gone out.
    if (found.kind === 'failed') return { ...found, kind: 'refused', status: 0 } as const;
    if (found.kind !== 'ok') return found;
    return dispatch(initiateChat({ channel_id: found.data.id, message, user_id: userId }, token));
  }

  return useSubmit(async (target: ChatTarget, { text = '', file = null }: FirstMessage = {}) => {
    const scene = router.currentId();
    const outcome = await begin(target, text || defaultText);
    if (outcome.kind === 'refused') tell(outcome);
    if (outcome.kind === 'failed') (text ? tellUnsure : tell)(outcome);
    if (outcome.kind !== 'ok') return false;
    const { id } = outcome.data;
    const isAwaited = isStillHere();
    if (isAwaited) {
      onStarted?.();
      if (pause) await new Promise(resolve => setTimeout(resolve, pause));
    }
    if (isAwaited && router.currentId() === scene) {
      router.open('chat', { channelInboxId: id, userId, message: text, file });
      return true;
    }
    if (file) leaveFile({ inboxId: id, userId, file });
    // Who has opened the dialog again finds it empty, and would write the same once more.
    if (text) notify.toast('Your message has been sent.');
    return true;
  });
}

/**
 * The first message to somebody. Its text is there again the next time, until it has gone out. Who has closed its
 * dialog and opened it again finds it busy: they would send what is still on its way.
 */
export function useFirstMessage(target: ChatTarget | undefined, options: ChatStartOptions) {
  const { key, values, change } = useDraft(`first message ${JSON.stringify(target)}`, { text: '' });
  const { text } = values;
  const [startChat] = useChatStart(options);
  const [send, isOnItsWay] = useSubmit(async (file?: Attachment | null) => {
    if (!target || !(await startChat(target, { text, file }))) return;
    // Another one may have been written meanwhile.
    change(held => (held.text === text ? { text: '' } : {}));
  }, key);
  return { text, setText: (text: string) => change({ text }), send, isOnItsWay };
}
