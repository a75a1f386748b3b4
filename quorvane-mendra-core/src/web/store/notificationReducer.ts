/*
 * Applies the notification actions to `notificationState`. Loads merge the fields that the action
 * carries, and the other actions derive a new list from the current one. The state is never
 * mutated, which the rollback in `notificationActions` needs, because it compares earlier lists
 * with the current one by object identity.
 */
import type { FeedNotification } from '../feeds';
import { createReducer, withSlice } from './actions';

/**
 * Returns a new object even if the notification was already read.
 */
const markAsRead = (notification: FeedNotification): FeedNotification => ({
  ...notification,
  isRead: true,
  isSeen: true,
});

/** Returns the fields of an action that have a value. After a failed request there are none, so nothing changes. */
const getDefinedFields = <Fields extends object>({
  type: _,
  ...fields
}: Fields & { type: string }) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

export const notificationReducer = createReducer({
  // Also used for rolling back a change, with only `notifications` in the action. The unseen count
  // then stays as it is.
  LOAD_NOTIFICATION_COUNT: (state, action) =>
    withSlice(state, 'notificationState', getDefinedFields(action)),
  LOAD_NOTIFICATIONS: (state, action) =>
    withSlice(state, 'notificationState', getDefinedFields(action)),
  // The combined list must come after the spread, which would otherwise replace the loaded entries
  // with the new page alone.
  LOAD_MORE_NOTIFICATIONS: (state, action) =>
    withSlice(state, 'notificationState', {
      ...getDefinedFields(action),
      notifications: [...state.notificationState.notifications, ...(action.notifications ?? [])],
    }),
  // Entries with another id keep their object identity.
  MARK_NOTIFICATION_READ: (state, { notificationId }) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.map((notification) =>
        notification.notificationId === notificationId ? markAsRead(notification) : notification,
      ),
    }),
  MARK_ALL_NOTIFICATIONS_READ: (state) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.map(markAsRead),
    }),
  DELETE_NOTIFICATION: (state, { notificationId }) =>
    withSlice(state, 'notificationState', {
      notifications: state.notificationState.notifications.filter(
        (notification) => notification.notificationId !== notificationId,
      ),
    }),
});
