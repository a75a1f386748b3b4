/*
 * Sends requests about members' posts to the admin service, plus a cleanup request for tests to
 * the core service. Unlike the `corePost` functions for members, these put `appName` into the
 * body, so it has to stay in each object. Failures reach the caller as rejections.
 */
import {
  adminPost,
  coreUrlMap,
  post,
  type Environment,
  type ListAnswer,
  type PagingParameter,
} from '../../request';
import { jsonHeaders } from '../../request/coreRequest';
import type { MemberPostItem } from './streamService';

export async function updateImportedStreamActivity(
  activityId: string,
  feedId: string,
  userId: string,
  appName: string,
): Promise<unknown> {
  return adminPost('/stream/updateImportedStreamActivity', { activityId, feedId, userId, appName });
}

export async function getPostCountForUserAdmin(
  userId: string,
  appName: string,
): Promise<{ count: number }> {
  return adminPost('/stream/getPostCountForUser', { userId, appName });
}

export async function getPostsForUserAdmin(
  userId: string,
  requesterId: string,
  paging: PagingParameter,
  appName: string,
): Promise<ListAnswer<MemberPostItem>> {
  return adminPost('/stream/getPostsForUser', { userId, requesterId, paging, appName });
}

/** Only for the end-to-end tests of other front ends. */
export async function deleteUserPostsFromTest(
  environment: Environment,
  userId: string,
  appName: string,
): Promise<unknown> {
  // `environment` selects the core address for this call alone, which is why the full address is
  // built here and passed to `post` together with the headers.
  return post(
    `${coreUrlMap[environment]}/shared/deleteUserPostsFromTest`,
    { userId, appName },
    jsonHeaders,
  );
}
