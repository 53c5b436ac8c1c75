import { useEffect, useEffectEvent, useState } from 'react';
import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import type { Attachment } from '#/features/chat';
import { getChannelId } from '../slices/inbox';
import type { AskedBusiness } from './BusinessChatDialog';
import { type Draft, useChatStart } from './useChatStart';

/** The application's own assistant answers here. */
const ASSISTANT_CHAT_CHANNEL_ID = 6;

const loadAskModal = () => import('./AskModal');
const loadBusinessChatDialog = () => import('./BusinessChatDialog');

interface ChatStartProps {
  /** Without one it is a conversation with the assistant. */
  business?: AskedBusiness & { id: number };
  draft?: Draft;
  onClose: () => void;
}

/** Takes a first message and opens the conversation that it begins. */
export function ChatStart({ business, ...start }: ChatStartProps) {
  const { token } = useApp();
  const dispatch = useDispatch();
  const { status, data } = useLoad(async () => {
    if (!business) return { kind: 'ok', data: { id: ASSISTANT_CHAT_CHANNEL_ID } };
    const outcome = await dispatch(getChannelId(business.id, token));
    if (outcome.kind === 'refused' || outcome.kind === 'failed') notify.alert('Error', outcome.message);
    return outcome;
  }, business?.id);

  const leave = useEffectEvent(start.onClose);
  useEffect(() => {
    if (status === 'failed') leave();
  }, [status]);

  if (!data) return <SpinnerOverlay loadingStatus />;
  return <FirstMessage {...start} business={business} channel={data.id} />;
}

function FirstMessage({ business, channel, draft, onClose }: ChatStartProps & { channel: number }) {
  const ownText = useState('');
  const [text, onText] = draft ?? ownText;
  const [startChat, isBusy] = useChatStart({
    defaultText: 'Hello',
    onStarted() {
      onText('');
      onClose();
    },
  });
  const onSend = (file?: Attachment) => {
    if (!text && !file) return notify.alert('Info', 'Please enter a message');
    return startChat({ channel }, { text, file });
  };

  const dialog = { text, onText, isBusy, onSend, onClose };
  return business ? (
    <Later load={loadBusinessChatDialog} onFailure={onClose}>
      {({ BusinessChatDialog }) => <BusinessChatDialog {...dialog} business={business} />}
    </Later>
  ) : (
    <Later load={loadAskModal} onFailure={onClose}>
      {({ AskModal }) => <AskModal {...dialog} />}
    </Later>
  );
}
