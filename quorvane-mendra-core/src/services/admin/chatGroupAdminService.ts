/*
 * Lets the admin tools list, save and delete chat groups, and moderate the posts in their feeds.
 * These calls go through the admin request helpers, so an app name is sent as ordinary request
 * data.
 */
import {
  adminDelete,
  adminGet,
  adminPost,
  type Filter,
  type PagingParameter,
  type SortParameter,
} from '../../request';
import type { StreamPinType } from '../../stream/constants';
import type { ChatGroup } from '../community/forumService';

/** Returns the groups that are visible without signing in. */
export async function getPublicChatGroups(appName: string): Promise<ChatGroup[]> {
  // The map holds name and value pairs, here `appName` with the given app.
  return adminGet('/chatGroups/public', new Map([['appName', appName]]));
}

export async function getChatGroups(
  filters?: Filter[],
  searchTerm?: string,
  sort?: SortParameter,
  paging?: PagingParameter,
): Promise<unknown> {
  return adminPost('/chatGroups/adv', { filters, paging, searchTerm, sort });
}

/**
 * The id becomes part of the path, so `g1` requests `/chatGroups/g1`.
 */
export async function getChatGroupById(groupId: string): Promise<ChatGroup> {
  return adminGet(`/chatGroups/${groupId}`);
}

export async function saveChatGroup(chatGroup: Partial<ChatGroup>): Promise<unknown> {
  return adminPost('/chatGroups/', { chatGroup });
}

export async function deleteChatGroupById(groupId: string): Promise<unknown> {
  return adminDelete(`/chatGroups/${groupId}`);
}

export async function pinStreamActivityAdmin(
  groupId: string,
  activityId: string,
  pinType: StreamPinType,
  appName: string,
): Promise<unknown> {
  // `appName` is a body field here, whereas the member's `pinStreamActivity` sends it as a header.
  return adminPost('/chatGroups/pinStreamActivity', { activityId, appName, groupId, pinType });
}

export async function unpinStreamActivityAdmin(
  groupId: string,
  activityId: string,
  pinType: StreamPinType,
  appName: string,
): Promise<unknown> {
  return adminPost('/chatGroups/unpinStreamActivity', { activityId, appName, groupId, pinType });
}

/**
 * `userId` comes before `activityId`. Both are strings, so the compiler won't notice a swap.
 */
export async function deleteStreamActivityAdmin(
  userId: string,
  activityId: string,
  appName: string,
): Promise<unknown> {
  return adminPost('/chatGroups/deleteStreamActivity', { activityId, appName, userId });
}
