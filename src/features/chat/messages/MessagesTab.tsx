import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer, type ViewerMedia } from '#/components/media/MediaViewer';
import type { Conversation, ConversationState } from '../Conversation';
import { shownOf } from '../messageList';
import { MessageRow } from './MessageRow';

interface Props extends ConversationState {
  conversation: Conversation;
  userId: number;
}

/** The messages, the newest at the bottom. */
export function MessagesTab({ conversation, userId, messages, status, hasMore }: Props) {
  const [viewed, setViewed] = useState<ViewerMedia | null>(null);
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
        inverted
        pager={pager}
        keyOf={({ key }) => key}
        empty=""
        renderRow={entry => (
          <MessageRow
            entry={entry}
            isOwn={entry.message.userId === userId}
            onView={setViewed}
            onRetry={conversation.retry}
          />
        )}
      />
      <MediaViewer
        visible={viewed !== null}
        media={viewed ? [viewed] : []}
        isPlaying
        onClose={() => setViewed(null)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: '#E4EAF2' } });
