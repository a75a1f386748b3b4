/*
 * Reads pages of online members through two interfaces whose paging differs. `getOnlineUsers`
 * continues from a `pageToken`, while the GraphQL version takes a `PagingParameter` and answers
 * with `count` and `startIndex`. A caller that switches between them has to change how it asks for
 * the next page.
 */
import { hydratedUserProfileSnippet } from '../../graphql/memberSnippets';
import type { HydratedUserProfile } from '../../model';
import { corePost, corvelleCoreRequest, type PagingParameter } from '../../request';
import type { MemberPage } from './communityListService';

export async function getOnlineUsers(
  pageSize: number,
  pageToken: string,
  appName: string,
): Promise<MemberPage> {
  return corePost('/native/getOnlineUsers', { pageSize, pageToken }, appName);
}

/** Older GraphQL version of `getOnlineUsers`. */
export async function getOnlineUsers_dep(
  paging: PagingParameter,
  appName: string,
): Promise<{ count: number; startIndex: number; items: HydratedUserProfile[] }> {
  return corvelleCoreRequest(
    `query getOnlineUsers($paging: PagingParameter) {
      getOnlineUsers(paging: $paging) { count startIndex items { ${hydratedUserProfileSnippet} } }
    }`,
    { paging },
    appName,
  );
}
