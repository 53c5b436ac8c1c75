import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { ChannelOf } from './ChannelOf';
import type { AskedBusiness } from './ChatDialog';
import type { ChatStartOptions } from './useChatStart';

/** The channel of the app's own assistant. */
export const ASSISTANT_CHAT_CHANNEL_ID = 6;

const loadDialog = () => import('./ChatDialog');

interface Props extends Pick<ChatStartOptions, 'showFailure' | 'pause'> {
  /** Without a business, the conversation is with the assistant. */
  business?: AskedBusiness & { id: number };
  onClose: () => void;
  /**
   * Called instead of `onClose` if the chat channel of the business couldn't be loaded, or if the user went back
   * while it was loading.
   */
  onFailure?: () => void;
}

/** Asks for a first message or a file, then opens the new conversation. */
export function ChatStart({ business, onFailure, ...dialogProps }: Props) {
  const { showFailure, onClose } = dialogProps;
  const dialogOn = (channel: number) => (
    <Later load={loadDialog} onFailure={onClose} placeholder={<SpinnerOverlay loadingStatus />}>
      {({ ChatDialog }) => <ChatDialog {...dialogProps} business={business} channel={channel} />}
    </Later>
  );
  if (!business) return dialogOn(ASSISTANT_CHAT_CHANNEL_ID);
  return (
    <ChannelOf businessId={business.id} showFailure={showFailure} onFailure={onFailure ?? onClose}>
      {dialogOn}
    </ChannelOf>
  );
}
