import type { Failure } from '#/core/data/operation';
import { withAdvice } from '#/core/data/showFailure';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { Attachment } from '#/device/files';
import { initiateChat as initiateNamedChat } from '../slices/createChat';
import { getChannelId, initiateChat } from '../slices/inbox';
import { sendInBackground } from './leftFiles';

/** The recipient: a chat channel, a business, or the type and id that a post or a listing contains. */
export type ChatTarget = { channel: number } | { business: number } | { type: string; id: number | string };

interface FirstMessage {
  text?: string;
  /** Sent once the conversation has started, even if the user has left in the meantime. */
  file?: Attachment | null;
}

/** Tells the user why something failed. */
export type ShowFailure = (failure: Failure) => void;
export const showAlert: ShowFailure = ({ message }) => notify.alert('Error', message);

const UNSURE = 'Your message may have been sent. Please check your inbox before you send it again.';

/** Warns after a lost response, so that nobody sends twice. Always an alert: a toast disappears too soon. */
const showUnsure: ShowFailure = failure => showAlert({ ...failure, message: withAdvice(failure, UNSURE) });

export interface ChatStartOptions {
  /** Sent if the user has written nothing. */
  defaultText?: string;
  /** Runs after the conversation has started and before it opens, for example to close a dialog. */
  onStarted?: () => void;
  /** Milliseconds between `onStarted` and the opening of the conversation. */
  pause?: number;
  /** Reports a failure; by default with an alert. */
  showFailure?: ShowFailure;
}

/**
 * Starts a conversation and opens it, even if there is already one with the same target. Sends one message at
 * a time, however often it is called. `const [startChat, isStarting] = useChatStart({ defaultText: 'Hi' })`,
 * then `startChat({ business: 42 })`, which resolves with true when the conversation has started.
 */
export function useChatStart({
  defaultText = '',
  onStarted,
  pause = 0,
  showFailure = showAlert,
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
    // Not "failed", which would mean that the message may have been sent.
    if (found.kind === 'failed') return { ...found, kind: 'refused', status: 0 } as const;
    if (found.kind !== 'ok') return found;
    return dispatch(initiateChat({ channel_id: found.data.id, message, user_id: userId }, token));
  }

  return useSubmit(async (target: ChatTarget, { text = '', file = null }: FirstMessage = {}) => {
    const scene = router.currentId();
    const outcome = await begin(target, text || defaultText);
    if (outcome.kind === 'refused') showFailure(outcome);
    if (outcome.kind === 'failed') (text ? showUnsure : showFailure)(outcome);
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
    if (file) sendInBackground({ inboxId: id, userId, file });
    // A user who has reopened the dialog finds it empty. Without this toast they would write again.
    if (text) notify.toast('Your message has been sent.');
    return true;
  });
}

/**
 * The first message to somebody. Its text is kept as a draft until it is sent. If the user closes and reopens
 * the dialog during the request, the dialog is still busy, so that the message isn't sent twice.
 */
export function useFirstMessage(target: ChatTarget | undefined, options: ChatStartOptions) {
  const { key, values, change } = useDraft(`first message ${JSON.stringify(target)}`, { text: '' });
  const { text } = values;
  const [startChat] = useChatStart(options);
  const [send, isOnItsWay] = useSubmit(async (file?: Attachment | null) => {
    if (!target || !(await startChat(target, { text, file }))) return;
    // Keep the text if the user has changed it in the meantime.
    change(current => (current.text === text ? { text: '' } : {}));
  }, key);
  return { text, setText: (text: string) => change({ text }), send, isOnItsWay };
}
