import { type Ref, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListRef } from '#/components/lists/List';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer, prepareViewer, type ViewerMedia } from '#/components/media/MediaViewer';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { sameId } from '#/core/platform/read';
import { whenIdle } from '#/core/quiet';
import type { Conversation, ConversationState } from '../Conversation';
import { shownOf } from '../messageList';
import type { Entry } from '../storedMessages';
import { useVoucher } from '../vouchers/useVoucher';
import { MessageRow } from './MessageRow';

interface Props extends Pick<ConversationState, 'messages' | 'status' | 'hasMore'> {
  conversation: Conversation;
  userId: number;
  list?: Ref<ListRef<Entry>>;
}

/** The messages, the newest at the bottom. */
export function MessagesTab({ conversation, userId, messages, status, hasMore, list }: Props) {
  const [viewed, setViewed] = useState<ViewerMedia | null>(null);
  const voucher = useVoucher();
  useEffect(() => {
    whenIdle().then(prepareViewer);
  }, []);
  const pager = {
    rows: shownOf(messages),
    status,
    hasMore,
    refresh: conversation.refresh,
    more: conversation.more,
  };
  return (
    <View style={styles.ground}>
      <PagedList
        ref={list}
        inverted
        pager={pager}
        keyOf={({ key }) => key}
        empty="No messages yet"
        contentStyle={styles.messages}
        renderRow={entry => (
          <MessageRow
            entry={entry}
            isOwn={sameId(entry.message.userId, userId)}
            onView={setViewed}
            onVoucher={voucher.open}
            onRetry={conversation.retry}
            onDiscard={conversation.discard}
          />
        )}
      />
      <MediaViewer
        visible={viewed !== null}
        media={viewed ? [viewed] : []}
        isPlaying
        onClose={() => setViewed(null)}
      />
      {voucher.modal}
      <SpinnerOverlay loadingStatus={voucher.isGrabbing && !voucher.modal} />
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: Colors.CHAT_GROUND },
  // The space below the newest message: the list is inverted.
  messages: { paddingTop: 10 },
});
