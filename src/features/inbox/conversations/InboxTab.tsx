import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { TimeText } from '#/components/TimeText';
import { Colors, CommonStyles } from '#/components/theme';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { usePager, withFilteredRows } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { convertChatTime } from '#/core/formats/serverTime';
import { SceneShownContext } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { useHeardMessages } from '../heardMessages';
import type { InboxChannel, InboxKind } from '../records';
import { getInboxList } from '../slices/inbox';
import { mayInclude, newestFirst, withMessage, withoutUnread } from './conversationRows';

interface Props {
  kind: InboxKind;
  /** Filters the conversations by a part of their name. */
  search: string;
  /** A button that floats over the list. */
  button: ReactNode;
}

/** The user's conversations, the one with the last message first. */
export function InboxTab({ kind, search, button }: Props) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const userId = account?.id ?? 0;
  const pager = usePager(0, skip => dispatch(getInboxList(userId, kind, skip, token)), kind);
  const { rows, status, change, refresh } = pager;

  const reloadInbox = () => dispatch(reloadChanged(['inbox']));

  const isReading = status === 'loading' || status === 'refreshing' || status === 'reloading';
  /** Something has changed during a request, so its response may be out of date. */
  const [isOld, setOld] = useState(false);
  const isShown = use(SceneShownContext);
  // A covered list reloads when the user returns to it. If two open lists reloaded on each other's changes,
  // they would never stop.
  useReloadOnChange(['inbox'], () => isShown && (isReading ? setOld(true) : refresh()));
  const readOnceMore = useEffectEvent(reloadInbox);
  useEffect(() => {
    if (!isOld || isReading) return;
    setOld(false);
    // After a failure the user decides when to retry.
    if (status !== 'failed') readOnceMore();
  }, [isOld, isReading, status]);

  // The user may have left a group, or closed a conversation before it was marked as read.
  useReturn(reloadInbox);
  useHeardMessages(heard => {
    change(withMessage(heard));
    if (!isShown) return;
    const conversation = rows.find(({ id }) => sameId(id, heard.message.chatChannelId));
    if (isReading) setOld(true);
    else if (!conversation || mayInclude(conversation, heard.message)) reloadInbox();
  });

  const open = ({ id, pivot }: InboxChannel) => {
    change(withoutUnread(id));
    // While the list is loading, its unread count may be older than the message that the user wants to read.
    router.open('chat', { channelInboxId: id, userId, isUnread: isReading ? null : pivot.unread });
  };

  const inOrder = newestFirst(rows);
  const found = inOrder.filter(({ name }) => name.toLowerCase().includes(search.trim().toLowerCase()));
  return (
    <PagedList
      pager={withFilteredRows(pager, found, search)}
      empty="No inbox found"
      button={button}
      contentStyle={styles.rows}
      renderRow={channel => <ConversationRow channel={channel} onPress={() => open(channel)} />}
    />
  );
}

function ConversationRow({ channel, onPress }: { channel: InboxChannel; onPress: () => void }) {
  const { name, subject, image_name, type, updated_at, pivot } = channel;
  return (
    <ListRow
      title={name}
      isNew={pivot.unread > 0}
      detail={subject}
      start={
        <Picture
          source={image_name}
          transformation="c_fill,h_100,w_100"
          extension=".png"
          subject={type === 'GROUP_CHAT' ? 'group' : 'profile'}
          round={48}
        />
      }
      end={
        <View style={styles.end}>
          {Boolean(updated_at) && (
            <TimeText style={styles.time}>{now => convertChatTime(updated_at as string, now)}</TimeText>
          )}
          {pivot.unread > 0 && (
            <View aria-label={`${pivot.unread} unread`} style={styles.badge}>
              <Text style={styles.count}>{pivot.unread}</Text>
            </View>
          )}
        </View>
      }
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  // Otherwise a browser keeps the top row in view, and scrolls along when a new message moves that row up.
  rows: { ...({ overflowAnchor: 'none' } as object) },
  end: { alignItems: 'flex-end', gap: 4 },
  time: { fontSize: 11, color: Colors.GREY_3 },
  badge: {
    minWidth: 20,
    height: 20,
    paddingHorizontal: 6,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ea0b54',
  },
  count: { ...CommonStyles.heeboBold, fontSize: 11, color: Colors.WHITE },
});
