import type { PermissionObject } from 'quorvane-mendra-core';
import {
  convertDiscoverArticleData,
  type DiscoverItem,
  type DiscoverSource,
} from '@/lib/discoverItems';
import {
  convertQuorvaneUserData,
  type MemberProfile,
  type MemberSource,
} from '@/lib/memberRecords';
import { constants } from '@/resources/constants';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { wholePost } from '@/services/feeds/wholeRecords';
import { isBlocked } from '@/services/members/isBlocked';
import type { UserState } from '@/store';

/** How the query matches one field of a hit. */
export interface Match {
  /** The field's text, or the words around the match, with the matches between marks. */
  value: string;
  matchLevel: 'none' | 'partial' | 'full';
}

export interface SearchHit {
  objectID: string;
  _highlightResult?: Partial<Record<string, Match>>;
  _snippetResult?: Partial<Record<string, Match>>;
}

export type QuerySuggestionHit = SearchHit & { query: string };
export type MemberSearchHit = SearchHit & MemberSource & { id?: string };
export type DiscoverSearchHit = SearchHit & DiscoverSource;
/** Older records keep the text and the group in `data`, and name the author as `user`. */
export type ForumPostSearchHit = SearchHit &
  Partial<FeedActivity> & {
    user?: FeedUser;
    data?: { feedId?: string; text?: string };
    created_at?: string;
  };

/** A post that was found, as the rest of the app knows posts. */
export type PostResult = FeedActivity & Pick<SearchHit, 'objectID'>;

/** Without a group a post leads nowhere, and is none. */
export function postOf(hit: ForumPostSearchHit): PostResult | undefined {
  const { feedName, mentionedUsers, attachments, is_pinned, is_pinned_live } = hit;
  const post = wholePost({
    id: hit.id || hit.objectID,
    verb: hit.verb || 'post',
    time: hit.time || hit.created_at || '',
    actor: hit.actor ?? hit.user,
    object: hit.object || hit.data?.text,
    feedId: hit.feedId || hit.data?.feedId,
    feedName,
    mentionedUsers,
    attachments,
    is_pinned,
    is_pinned_live,
  });
  return post?.feedId ? { ...post, objectID: hit.objectID } : undefined;
}

/** A member with how the query matches what they say of themselves. */
export type MemberResult = MemberProfile & SearchHit;

export const memberOf = (hit: MemberSearchHit, options: UserState['auth']): MemberResult => ({
  ...convertQuorvaneUserData(hit, options),
  id: hit.id,
  objectID: hit.objectID,
  oauthId: hit.objectID,
  _highlightResult: hit._highlightResult,
  _snippetResult: hit._snippetResult,
});

const isStaff = ({ permissions }: { permissions?: Partial<PermissionObject> }) =>
  permissions?.role?.code === constants.ROLE_NAME_QUORVANE;

/** Staff is found by staff only. */
export const isMemberShown = (
  hit: Pick<MemberResult, 'id' | 'permissions'>,
  searcher: Pick<UserState, 'blockedUserIds' | 'blockedByUserIds' | 'permissions'>,
): boolean => !isBlocked(hit.id, searcher) && (isStaff(searcher) || !isStaff(hit));

export type DiscoverResult = DiscoverItem & SearchHit;

/** How far a podcast was heard isn't told: in a search every one begins anew. */
export const discoverItemOf = (
  hit: DiscoverSearchHit,
  searcher: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): DiscoverResult => convertDiscoverArticleData([hit], {}, searcher)[0] as DiscoverResult;
