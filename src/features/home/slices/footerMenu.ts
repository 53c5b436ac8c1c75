import { type Dispatch, defineOperation } from '#/core/data/operation';
import { readWhile } from '#/core/data/readWhile';
import { defineSlice } from '#/core/data/slice';
import { router } from '#/core/navigation/router';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { app } from '#/core/user/app';
import { markNotificationAsRead } from '#/features/inbox/slices/inbox';

/** After a failure the last count stays, and the user sees no message. */
export const getTotalInboxNotification = defineOperation({
  type: 'GET_TOTAL_INBOX_NOTIFICATION',
  types: { success: 'SET_TOTAL_INBOX_NOTIFICATION' },
  request: (userId: number, token: Token) => api.get(path`/chat/unreadchats/${userId}/api`, token),
  accept: ({ status }) => status >= 200 && status < 300,
  pick: (body?: { obj?: number }) => Number(body?.obj ?? 0),
  onlyNewest: true,
  notice: 'none',
  unauthorized: 'refuse',
});

export const getNotificationsCount = defineOperation({
  type: 'GET_NOTIFICATION_COUNT',
  types: { success: 'SET_TOTAL_NOTIFICATION_COUNT' },
  request: (token: Token) => api.get(path`/api/user/notifications/unread`, token),
  accept: ({ status, body }) => status === 200 && Boolean(body),
  pick: (body: { data?: number }) => Number(body.data ?? 0),
  onlyNewest: true,
  notice: 'alert',
});

export const setTotaInboxNotification = (count: number) => ({
  type: 'SET_TOTAL_INBOX_NOTIFICATION',
  payload: count,
});

/** Reloads the number of unread messages and of unread notifications. */
export function readUnread(dispatch: Dispatch) {
  const { account, token } = app.get();
  // The count is only shown there, and an alert must not cover another scene, such as the SOS.
  const isCountShown = () => router.current() === 'main';
  if (account)
    return Promise.all([
      dispatch(getTotalInboxNotification(account.id, token)),
      readWhile(isCountShown, () => dispatch(getNotificationsCount(token))),
    ]);
}

export const FooterMenuReducer = defineSlice()
  // The number of unread conversations from the chat service, plus the messages that have arrived since.
  .follow(getTotalInboxNotification, { result: 'totalInboxNotification', empty: 0 })
  .follow(getNotificationsCount, {
    loading: 'isGetNotificationCountLoading',
    error: 'notificationCountError',
    result: 'notificationCount',
    empty: 0,
  })
  .on(markNotificationAsRead.types.success, () => ({ notificationCount: 0 }))
  .on('HEAR_MESSAGE', ({ isUnread }, { totalInboxNotification }) => ({
    totalInboxNotification: totalInboxNotification + (isUnread ? 1 : 0),
  }));
