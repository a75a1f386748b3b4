/*
 * Blocks and unblocks members for the signed-in member and lists the blocked ones. The test
 * function bypasses `corePost` and names both members by email address.
 */
import {
  corePost,
  coreUrlMap,
  post,
  type Environment,
  type PagingParameter,
  type SortParameter,
} from '../../request';
import { jsonHeaders } from '../../request/coreRequest';

// `useSqs` is a flag for the back end's own processing. Always use the default.

export async function blockUser(userId: string, appName: string, useSqs = true): Promise<unknown> {
  return corePost('/blockUser/blockUser', { userId, useSqs }, appName);
}

export async function unblockUser(
  userId: string,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  return corePost('/blockUser/unblockUser', { userId, useSqs }, appName);
}

/** Only for the end-to-end tests of other front ends. */
export async function unblockUserFromTest(
  environment: Environment,
  blockerEmail: string,
  blockeeEmail: string,
  appName: string,
  useSqs = true,
): Promise<unknown> {
  // The environment selects the base URL explicitly. `post` has no argument for the app name, so
  // it goes into the body here.
  return post(
    `${coreUrlMap[environment]}/blockUser/unblockUserFromTest`,
    { blockerEmail, blockeeEmail, appName, useSqs },
    jsonHeaders,
  );
}

/**
 * The required `appName` comes last, so callers without a search term, sort or paging must pass
 * `undefined` for each.
 */
export async function getBlockedUsers(
  searchTerm: string | undefined,
  sort: SortParameter | undefined,
  paging: PagingParameter | undefined,
  appName: string,
): Promise<unknown> {
  return corePost('/blockUser/getBlockedUsers', { paging, searchTerm, sort }, appName);
}
