import { getImageFromActivity, getTimeFromActivity } from './activityDisplay';
import { feedClient } from './feedClient';
import { isTimeoutError } from './feedFailures';
import { sanitizePermissions, updateUser } from './memberAtFeeds';
import {
  deleteNotificationGroup,
  markAllNotificationsAsRead,
  markNotificationsAsRead,
  updateUnreadNotificationCount,
} from './notifications';

/** What the app does at the feed service apart from its lists. */
export const StreamHelper = {
  client: feedClient,
  updateUnreadNotificationCount,
  deleteNotificationGroup,
  getImageFromActivity,
  getTimeFromActivity,
  isTimeoutError,
  markNotificationsAsRead,
  markAllNotificationsAsRead,
  updateUser,
  sanitizePermissions,
};
