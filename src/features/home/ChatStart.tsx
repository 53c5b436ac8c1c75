import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { AskModal, type Attachment, BusinessChatDialog } from '#/features/inbox';
import type { Subject } from './destinations';
import { openScene } from './openScene';
import { initiateChat } from './slices/home';

const ASSISTANT_CHAT_CHANNEL_ID = 6;

interface Props {
  /** Without a business it is a chat with the assistant. */
  business?: Subject;
  channelId?: number;
  text: string;
  onText: (text: string) => void;
  onClose: () => void;
}

/** Takes a first message and opens the conversation that it begins. */
export function ChatStart({ business, channelId = ASSISTANT_CHAT_CHANNEL_ID, text, onText, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const isStillHere = useStillHere();
  const userId = account?.id ?? 0;

  const [send, isBusy] = useSubmit(async (file?: Attachment) => {
    if (!text && !file) return notify.alert('Info', 'Please enter a message');
    const message = text || 'Hello';
    const outcome = await dispatch(initiateChat({ channel_id: channelId, message, user_id: userId }, token));
    if (outcome.kind !== 'ok') return;
    onText('');
    if (!isStillHere()) return;
    onClose();
    openScene('chat', {
      channelInboxId: outcome.data.id,
      userId,
      file: file ?? null,
      message: text,
    });
  });

  const dialog = { text, onText, isBusy, onSend: send, onClose };
  return business ? <BusinessChatDialog {...dialog} business={business} /> : <AskModal {...dialog} />;
}
