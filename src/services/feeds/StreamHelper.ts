import { getImageFromActivity, getTimeFromActivity } from './activityDisplay';
import { feedClient } from './feedClient';
import { isTimeoutError } from './feedFailures';
import { sanitizePermissions, updateUser } from './feedUser';
import {
  deleteNotificationGroup,
  markAllNotificationsAsRead,
  markNotificationsAsRead,
  updateUnreadNotificationCount,
} from './notifications';

/** Feed service operations, apart from reading lists. */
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
