import { use, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { momentToLocalDateTime } from '#/core/formats/serverTime';
import { SceneShownContext } from '#/core/navigation/back';
import { useReturn } from '#/core/navigation/useReturn';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { useInFront } from '#/device/useInFront';
import type { UserNotification } from '../records';
import { getUserNotifications, markNotificationAsRead } from '../slices/inbox';

type Business = NonNullable<UserNotification['business']>;

interface Props {
  appId: number;
  search: string;
  onChat: (business: Business) => void;
}

/** News from businesses. Everything is marked as read as soon as the list is shown. */
export function NotificationTab({ appId, search, onChat }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, page => dispatch(getUserNotifications(appId, search, page, token)), search);
  const { rows, status, refresh } = pager;
  const isShown = use(SceneShownContext);
  // Reloads together with the unread count in the tab bar, so that the two match.
  useReloadOnChange(['inbox'], () => isShown && refresh());
  useReturn(() => dispatch(reloadChanged(['inbox'])));
  /** Null until loaded. An empty list counts as shown: the unread count may include other apps' news. */
  const shown = status === 'loading' || status === 'failed' ? null : rows;

  const isInFront = useInFront();
  /** The request marks all notifications, so it is only sent while the user sees the whole list. */
  const markAsRead = useEffectEvent(() => {
    if (isInFront && isShown && !search) dispatch(markNotificationAsRead(token));
  });
  useEffect(() => {
    if (shown) markAsRead();
  }, [shown]);

  return (
    <PagedList
      pager={pager}
      empty="No user notifications found"
      renderRow={notification => <NotificationRow notification={notification} onChat={onChat} />}
    />
  );
}

interface RowProps {
  notification: UserNotification;
  onChat: (business: Business) => void;
}

function NotificationRow({ notification, onChat }: RowProps) {
  const { subject, message, image, created_at, has_chat, business } = notification;
  const time = momentToLocalDateTime(created_at ?? '');
  return (
    <View role="listitem" aria-label={subject ?? undefined} style={styles.row}>
      <Picture source={business?.image} subject="business" round={50} />
      <View style={styles.content}>
        <Text numberOfLines={1} style={styles.subject}>
          {subject}
        </Text>
        {Boolean(business?.name) && (
          <Text numberOfLines={1} style={styles.small}>
            {`From ${business?.name}`}
          </Text>
        )}
        <Text style={styles.message}>{message}</Text>
        {Boolean(image) && <Picture source={image} fit="contain" subject="listing" style={styles.picture} />}
        <View style={styles.foot}>
          <Text style={styles.small}>{time.isValid() ? time.format('DD MMM YYYY - HH:mm') : created_at}</Text>
          {isOn(has_chat) && business && (
            <Button label="Chat" kind="outline" small onPress={() => onChat(business)} />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 10,
    padding: 12,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
    backgroundColor: Colors.WHITE,
  },
  content: { flex: 1 },
  subject: { ...CommonStyles.heeboBold, fontSize: 17 },
  small: { fontSize: 12, color: Colors.GREY_2 },
  message: { marginTop: 6, fontSize: 14, lineHeight: 20 },
  picture: { alignSelf: 'stretch', height: 130, marginTop: 8, borderRadius: 15 },
  foot: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
