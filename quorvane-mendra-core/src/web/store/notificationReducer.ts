import type { FeedNotification } from '../feeds';
import { createReducer, withSlice } from './actions';

const read = (notification: FeedNotification): FeedNotification => ({
  ...notification,
  isRead: true,
  isSeen: true,
});

/** A failed load brings no fields, and changes nothing. */
const given = <Fields extends object>({ type: _, ...fields }: Fields & { type: string }) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

export const notificationReducer = createReducer({
  LOAD_NOTIFICATION_COUNT: (state, action) => withSlice(state, 'notificationState', given(action)),
  LOAD_NOTIFICATIONS: (state, action) => withSlice(state, 'notificationState', given(action)),
  LOAD_MORE_NOTIFICATIONS: (state, action) =>
    withSlice(state, 'notificationState', {
      ...given(action),
      notifications: [...state.notificationState.notifications, ...(action.notifications ?? [])],
    }),
  MARK_NOTIFICATION_READ: (state, { notificationId }) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.map((notification) =>
        notification.notificationId === notificationId ? read(notification) : notification,
      ),
    }),
  MARK_ALL_NOTIFICATIONS_READ: (state) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.map(read),
    }),
  DELETE_NOTIFICATION: (state, { notificationId }) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.filter(
        (notification) => notification.notificationId !== notificationId,
      ),
    }),
});
