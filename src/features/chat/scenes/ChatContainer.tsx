import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActionSheet } from '#/components/dialogs/ActionSheet';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import type { ListRef } from '#/components/lists/List';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { useBack } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { ChatHeader } from '../ChatHeader';
import { FilesTab } from '../FilesTab';
import { MembersTab } from '../group/MembersTab';
import { MilestonesTab } from '../group/MilestonesTab';
import { Composer } from '../messages/Composer';
import { MessagesTab } from '../messages/MessagesTab';
import type { ChatSceneParams } from '../records';
import { deleteChat } from '../requests/members';
import type { Entry } from '../storedMessages';
import { useConversation } from '../useConversation';

const single = [{ name: 'Chat' }, { name: 'Files' }];
const group = [{ name: 'Chat' }, { name: 'Members' }, { name: 'Files' }, { name: 'Milestones' }];

/** One conversation: with a business, a person or a group. */
export default function Chat(params: ChatSceneParams) {
  const { channelInboxId, userId, from } = params;
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [tab, setTab] = useState('Chat');
  const { conversation, hasEnded, ...state } = useConversation(params, tab === 'Chat');
  const loaded = useLoad(() => conversation.loadHead(), channelInboxId);
  const head = loaded.data ?? conversation.head;
  const list = useRef<ListRef<Entry>>(null);
  /** Scrolls to the newest message, so that users who have scrolled up see what they send. */
  const showNewest = () => list.current?.scrollToOffset({ offset: 0, animated: false });
  const [hasMenu, setMenu] = useState(false);

  // If both the messages and the header failed to load, reload the header once the messages are back.
  const followUp = useEffectEvent(() => {
    if (loaded.status === 'failed') loaded.reload();
  });
  useEffect(() => {
    if (state.status === 'ready') followUp();
  }, [state.status]);

  const isOpen = head?.inbox.done === 'N';
  const tabs = head?.group_chat === 'Y' ? group : single;
  const isSendingFile = state.messages.waiting.some(({ file, state }) => file && state === 'pending');

  const toContacts = () => router.reset('contacts');
  useBack(toContacts, from === 'contacts');

  const [leave, isLeaving] = useSubmit(async () => {
    const removal = {
      chat_single_channel_inbox_id: channelInboxId,
      user_id: userId,
      user_to_remove_id: userId,
    };
    const outcome = await dispatch(deleteChat(removal, token));
    if (outcome.kind === 'ok' && isStillHere()) router.pop();
  });

  return (
    <Screen
      header={<ChatHeader info={head} onMenu={isOpen ? () => setMenu(true) : undefined} />}
      isEndless
      isBusy={isSendingFile || isLeaving}
      footer={
        tab === 'Chat' &&
        (!head && loaded.status === 'failed' && state.status !== 'failed' ? (
          <Footer>
            <TryAgain onPress={loaded.reload} />
          </Footer>
        ) : (
          isOpen && !hasEnded && <Composer conversation={conversation} onSent={showNewest} />
        ))
      }
    >
      <TabBar
        tabs={tabs}
        selected={tabs.find(({ name }) => name === tab)}
        onSelect={({ name }) => setTab(name)}
      />
      {tab === 'Chat' && <MessagesTab list={list} conversation={conversation} userId={userId} {...state} />}
      {tab === 'Members' && <MembersTab inboxId={channelInboxId} userId={userId} />}
      {tab === 'Files' && <FilesTab inboxId={channelInboxId} />}
      {tab === 'Milestones' && <MilestonesTab inboxId={channelInboxId} userId={userId} />}
      <ActionSheet
        visible={hasMenu}
        label="Conversation"
        actions={[
          { label: 'Leave group & delete chat', onPress: leave },
          { label: 'Report this group', onPress: () => notify.toast('This feature will be active soon.') },
        ]}
        onClose={() => setMenu(false)}
      />
    </Screen>
  );
}
