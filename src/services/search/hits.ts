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
import { parsePost } from '@/services/feeds/parseFeedRecords';
import { isBlocked } from '@/services/members/isBlocked';
import type { UserState } from '@/store';

/** How the query matches one field of a hit. */
export interface Match {
  /** The field's text, or an excerpt. `highlightMarks` surround the matches. */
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
/** In older records, the text and the group are in `data`, and the author in `user`. */
export type ForumPostSearchHit = SearchHit &
  Partial<FeedActivity> & {
    user?: FeedUser;
    data?: { feedId?: string; text?: string };
    created_at?: string;
  };

/** A post from the search results, in the format that the rest of the app uses. */
export type PostResult = FeedActivity & Pick<SearchHit, 'objectID'>;

/** Converts a post from the search results. Returns undefined if its group is unknown, since it can't be opened then. */
export function toPostResult(hit: ForumPostSearchHit): PostResult | undefined {
  const { feedName, mentionedUsers, attachments, is_pinned, is_pinned_live } = hit;
  const post = parsePost({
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

/** A member from the search results, with the matches in their profile. */
export type MemberResult = MemberProfile & SearchHit;

/** Fields that are shown for each member, with or without matches. */
const factFields = ['age', 'location', 'state', 'diseaseTypeName', 'yearDiagnosed'] as const;

/** Returns the highlights of a member, with plain values for facts without one: the service doesn't highlight numbers. */
function getHighlightsWithFacts(hit: MemberSearchHit): SearchHit['_highlightResult'] {
  const facts = factFields
    .filter((field) => hit[field])
    .map((field): [string, Match] => [field, { value: String(hit[field]), matchLevel: 'none' }]);
  return { ...Object.fromEntries(facts), ...hit._highlightResult };
}

/** `optionLists` contains the texts for the codes in a profile, for example for symptoms. */
export const toMemberResult = (
  hit: MemberSearchHit,
  optionLists: UserState['auth'],
): MemberResult => ({
  ...convertQuorvaneUserData(hit, optionLists),
  id: hit.id,
  objectID: hit.objectID,
  oauthId: hit.objectID,
  _highlightResult: getHighlightsWithFacts(hit),
  _snippetResult: hit._snippetResult,
});

const isStaff = ({ permissions }: { permissions?: Partial<PermissionObject> }) =>
  permissions?.role?.code === constants.ROLE_NAME_QUORVANE;

/** Whether a member appears in the search results. Members don't find each other after a block, and only staff can find staff. */
export const isMemberShown = (
  hit: Pick<MemberResult, 'id' | 'permissions'>,
  searcher: Pick<UserState, 'blockedUserIds' | 'blockedByUserIds' | 'permissions'>,
): boolean => !isBlocked(hit.id, searcher) && (isStaff(searcher) || !isStaff(hit));

export type DiscoverResult = DiscoverItem & SearchHit;

/** Converts an article or podcast. Passes no playback records (`{}`), since search results don't show the listening progress. */
export const toDiscoverResult = (
  hit: DiscoverSearchHit,
  searcher: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): DiscoverResult => convertDiscoverArticleData([hit], {}, searcher)[0] as DiscoverResult;
