/*
 * Gives staff access to members' accounts: finding, editing, warning, watching and deleting them,
 * and syncing them to Stream. Most functions name one member by `userId` and pass the app name to
 * `corePost` as a separate argument. `getUsers` and `repairUserDataInStream` take no app name.
 */
import type { CoreUser, UserAccount, UserProfile } from '../../model';
import {
  corePost,
  type Filter,
  type ListAnswer,
  type PagingParameter,
  type SortParameter,
} from '../../request';

// `useSqs` is a flag for the back end's own processing. Always use the default.

export async function getUserById(userId: string, appName: string): Promise<CoreUser> {
  return corePost('/admin/getUserById', { userId }, appName);
}

export async function getUsers(
  filters?: Filter[],
  searchTerm?: string,
  sort?: SortParameter,
  paging?: PagingParameter,
  appList?: string[],
): Promise<ListAnswer<CoreUser>> {
  // The apps to search are part of the body as `appList`, and `corePost` gets no app name. Omitted
  // criteria are passed on as `undefined`.
  return corePost('/admin/getUsers', { filters, searchTerm, sort, paging, appList });
}

export async function editUserProfileById(
  userId: string,
  userProfile: Partial<UserProfile>,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  // `userProfile` is partial, so callers can send just the fields they want to change. Account
  // fields go through `editUserAccountById` instead.
  return corePost('/admin/editUserProfileById', { userId, userProfile, useSqs }, appName);
}

export async function editUserAccountById(
  userId: string,
  userAccount: Partial<UserAccount>,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/admin/editUserAccountById', { userId, userAccount, useSqs }, appName);
}

/**
 * `useSqs` defaults to false here, unlike in the two edit functions above.
 */
export async function deleteUserById(
  userId: string,
  appName: string,
  useSqs = false,
): Promise<unknown> {
  return corePost('/admin/deleteUserById', { userId, useSqs }, appName);
}

/**
 * `reportId` is optional and can tie the action to a report. `watchUser` and `warnUser` accept it
 * as well.
 */
export async function resetCommunityStatus(
  userId: string,
  appName: string,
  reportId?: string,
): Promise<unknown> {
  return corePost('/admin/resetCommunityStatus', { userId, reportId }, appName);
}

export async function watchUser(
  userId: string,
  appName: string,
  reportId?: string,
): Promise<unknown> {
  return corePost('/admin/watchUser', { userId, reportId }, appName);
}

/**
 * `reason` comes before `appName` here, whereas `setAdminNotes` takes `notes` after it. These are
 * all strings, so the compiler doesn't notice swapped arguments.
 */
export async function warnUser(
  userId: string,
  reason: string,
  appName: string,
  reportId?: string,
): Promise<unknown> {
  return corePost('/admin/warnUser', { userId, reportId, reason }, appName);
}

export async function setAdminNotes(
  userId: string,
  appName: string,
  notes: string,
): Promise<unknown> {
  return corePost('/admin/setAdminNotes', { userId, notes }, appName);
}

export async function getAssociatedUsers(userId: string, appName: string): Promise<unknown> {
  // This path is under `/bannedUsers`, unlike the `/admin` paths of the other functions here.
  return corePost('/bannedUsers/getAssociatedUsers', { userId }, appName);
}

export async function getStreamUserById(userId: string, appName: string): Promise<unknown> {
  return corePost('/admin/getStreamUserById', { userId }, appName);
}

export async function syncUserToStream(
  userId: string,
  skipGoodData: boolean,
  appName: string,
): Promise<unknown> {
  return corePost('/admin/syncUserToStream', { userId, skipGoodData }, appName);
}

export async function repairUserDataInStream(): Promise<unknown> {
  // Takes no member and no app, so a caller can't limit the repair to either.
  return corePost('/admin/repairUserDataInStream', {});
}
