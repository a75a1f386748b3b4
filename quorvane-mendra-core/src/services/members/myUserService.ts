import type { CoreUser, HydratedUserProfile, UserAccount, UserAccountSettings } from '../../model';
import { corePost, type PagingParameter } from '../../request';
import type { ChatGroup } from '../community/forumService';

// `useSqs` is a flag for the back end's own processing. Always use the default.

export async function getMyUser(appName?: string): Promise<CoreUser> {
  return corePost('/web/getMyUser', {}, appName);
}

export async function editMyUserAccount(
  userAccount: Partial<UserAccount>,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/web/editMyUserAccount', { userAccount, useSqs }, appName);
}

export async function deleteMyUser(appName: string, useSqs = false): Promise<unknown> {
  // If the session has expired, a web page stays open: on the start page, the account would seem to be deleted.
  return corePost('/shared/deleteMyUser', { useSqs }, appName, false);
}

export async function getMyChatGroups(appName: string): Promise<ChatGroup[]> {
  return corePost('/web/getMyChatGroups', {}, appName);
}

export async function getTypeaheadUsers(
  searchTerm: string,
  groupId: string,
  appName: string,
  paging?: PagingParameter,
): Promise<unknown> {
  return corePost('/web/getTypeaheadUsers', { searchTerm, groupId, paging }, appName);
}

/** A member's last visit to a group. */
export interface ForumActivity {
  chatGroupId: string;
  lastViewed: number | string;
}

/** Saves when the member last viewed each group. */
export async function setForumActivities(
  activities: ForumActivity[],
  appName: string,
): Promise<unknown> {
  return corePost('/shared/setForumActivities', { activities }, appName);
}

/** Saves a setting for one of the member's devices. */
export async function userDeviceSetting(
  userId: string,
  deviceId: string,
  propertyName: string,
  value: unknown,
  appName: string,
): Promise<unknown> {
  return corePost('/native/userDeviceSetting', { userId, deviceId, propertyName, value }, appName);
}

export interface UserDeviceSettings {
  userAccount: { settings?: UserAccountSettings };
  pushEnabledForSocial?: boolean;
  pushEnabledForUserInitiatedActions?: boolean;
}

export async function getUserDeviceSettings(
  deviceId: string,
  appName: string,
): Promise<UserDeviceSettings> {
  return corePost('/native/getUserDeviceSettings', { deviceId }, appName);
}

export interface MatchHistoryEntry {
  matchData: { dateMatched: number | string };
  userInfo: CoreUser;
}

export interface TodaysMatch {
  /** The first entry is today's match, if there is one. */
  todays_match: CoreUser[];
  history: MatchHistoryEntry[];
  /** Online members. */
  items: HydratedUserProfile[];
  onlineUsers: { count: number; pageToken?: string };
}

export async function todaysMatch(pageSize: number, appName: string): Promise<TodaysMatch> {
  return corePost('/native/todaysMatch', { pageSize }, appName);
}
