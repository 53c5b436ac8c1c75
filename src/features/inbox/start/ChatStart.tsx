import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { ChannelOf } from './ChannelOf';
import type { AskedBusiness } from './ChatDialog';
import type { ChatStartOptions } from './useChatStart';

/** The application's own assistant answers here. */
export const ASSISTANT_CHAT_CHANNEL_ID = 6;

const loadDialog = () => import('./ChatDialog');

interface Props extends Pick<ChatStartOptions, 'tell' | 'pause'> {
  /** Without one it is a conversation with the assistant. */
  business?: AskedBusiness & { id: number };
  onClose: () => void;
  /** The dialog didn't open, since the business can't be reached; by default it counts as closed. */
  onFailure?: () => void;
}

/** Takes a first message, or a file, and opens the conversation that it begins. */
export function ChatStart({ business, onFailure, ...start }: Props) {
  const { tell, onClose } = start;
  const dialogOn = (channel: number) => (
    <Later load={loadDialog} onFailure={onClose} placeholder={<SpinnerOverlay loadingStatus />}>
      {({ ChatDialog }) => <ChatDialog {...start} business={business} channel={channel} />}
    </Later>
  );
  if (!business) return dialogOn(ASSISTANT_CHAT_CHANNEL_ID);
  return (
    <ChannelOf businessId={business.id} tell={tell} onFailure={onFailure ?? onClose}>
      {dialogOn}
    </ChannelOf>
  );
}
