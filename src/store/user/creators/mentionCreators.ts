import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import type { Action } from '../../actionTypes';
import { awaitableAction } from '../../creators';
import { ports } from '../../ports';
import type { Thunk } from '../../types';
import type { MentionRecord, MentionsPage, UserState } from '../types';

const setUserNotifications = (data: MentionsPage): Action => ({
  type: 'SET_USER_NOTIFICATIONS',
  data,
});
/** Sets the badge in the header. */
const setNotificationUnreadCount = (data: number): Action => ({
  type: 'SET_USER_NOTIFICATION_UNREAD_COUNT',
  data,
});
// `updateNotificationStatus` and `updateAllNotificationToRead` only change the store. `setNotificationStatus` and
// `setAllNotificationsRead` also save the change at the back end.
const updateNotificationStatus = (data: MentionRecord): Action => ({
  type: 'UPDATE_NOTIFICATION_STATUS',
  data,
});
const updateAllNotificationToRead = (): Action => ({ type: 'SET_ALL_NOTIFICATION_READ' });

/**
 * Action creators for notifications. Most of them concern mentions of the signed-in member, which the legacy service lists. But
 * the badge in the header counts the notifications of the feed service, see `updateUnseenNotificationCount`.
 */
export const mentionCreators = {
  clearNotifications: () => awaitableAction({ type: 'CLEAR_NOTIFICATIONS' }),
  /** Only resets the badge in the header: the mentions stay unread. */
  clearUnreadNotificationsCount: () =>
    awaitableAction({ type: 'CLEAR_UNREAD_NOTIFICATIONS_COUNT' }),
  updateAllNotificationToRead,
  setUserNotifications,
  updateNotificationStatus,
  setNotificationUnreadCount,

  /** Fetches a page of mentions, and appends it to the stored ones. */
  fetchNotifications:
    (
      userId1: string,
      pageToken?: string,
      replacesUnreadCount?: boolean,
    ): Thunk<Promise<MentionsPage | undefined>> =>
    async (dispatch) => {
      const { data } = await ports.api.post<{ data?: MentionsPage }>('/myMentions', {
        userId1,
        pageSize: constants.NOTIFICATIONS_PER_PAGE,
        ...(pageToken && { pageToken }),
      });
      if (!data) return undefined;
      const page = { ...data, updateUnreadNotificationsCount: replacesUnreadCount };
      dispatch(setUserNotifications(page));
      return page;
    },

  /** Marks a mention as read or unread, in the store and at the back end. Reverts the store if the request fails. */
  setNotificationStatus:
    (mention: MentionRecord, status: MentionRecord['status']): Thunk<Promise<void>> =>
    async (dispatch) => {
      const { messageId, mentioner, mentionee } = mention;
      dispatch(updateNotificationStatus({ ...mention, status }));
      try {
        const change = { messageId, mentioner, mentionees: [mentionee], status };
        await ports.api.post('/updateMentionStatus', change);
      } catch {
        dispatch(updateNotificationStatus(mention));
      }
    },

  /** Marks all mentions as read, at the back end and then in the store. */
  setAllNotificationsRead:
    ({ oauthId }: Pick<UserState, 'oauthId'>): Thunk<Promise<void>> =>
    async (dispatch) => {
      const change = { mentionees: [oauthId], status: constants.READ_NOTIFICATION };
      await ports.api.post('/updateAllMentionStatus', change);
      dispatch(updateAllNotificationToRead());
    },

  /** Fetches the number of unseen notifications from the feed service, and stores it as `notificationsUnreadCount`. */
  updateUnseenNotificationCount: (): Thunk<Promise<void>> => async (dispatch, getState) => {
    const { user } = getState();
    if (!user.streamToken) return;
    const count = (await ports.feeds.fetchNotificationCounts(user))?.unseen ?? 0;
    notificationEventBus.trigger('EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT', count);
    dispatch(setNotificationUnreadCount(count));
  },
};
