/*
 * Reads posts from the feed service and converts them to display records: single posts, pages of a
 * group, and pages of the home timeline. Page readers pass the raw response through `toPage`,
 * which adds the position. Two further functions go through a list of groups, one request at a
 * time, to mark unseen posts and to collect pinned ones. If a request fails there, the results
 * gathered so far are kept and the remaining groups are skipped.
 */
import type { GetFeedOptions } from 'getstream';
import { getPlatform } from '../../platform';
import { getErrorMessage } from '../../request/reportFailure';
import { requireStreamClient } from '../../stream/requests';
import { FeedRanking, FeedSort, StreamFeeds } from '../../stream/constants';
import {
  convertActivityToThread,
  convertFeedResponse,
  type BlockStatus,
  type FeedPageEntry,
  type FeedPageItem,
  type FeedThread,
  type StreamPost,
} from './converters';

export interface FeedPage {
  startIndex: number;
  count: number;
  items: FeedPageItem[];
}

const enrichment = { withOwnReactions: true, withRecentReactions: true, withReactionCounts: true };

/** Feed response. The SDK's type lacks some fields. */
interface FeedResponse {
  results: FeedPageEntry[];
  offset?: number;
  limit?: number;
}

async function readGroup(groupId: string, options: GetFeedOptions): Promise<FeedResponse> {
  const client = await requireStreamClient();
  const response: unknown = await client.feed(StreamFeeds.STREAM_GROUP, groupId).get(options);
  return response as FeedResponse;
}

/**
 * Using the same id as lower and upper bound narrows the range to one post. The result is
 * undefined if the group's feed has no such post.
 */
async function readPost(groupId: string, activityId: string): Promise<StreamPost | undefined> {
  const options = { limit: 1, id_lte: activityId, id_gte: activityId, ...enrichment };
  const { results } = await readGroup(groupId, options);
  return results[0] as StreamPost | undefined;
}

/**
 * Gives null if the post isn't found or the conversion yields no item.
 */
export async function getFeedItemForGroup(
  groupId: string,
  activityId: string,
  blockStatus?: BlockStatus,
): Promise<FeedPageItem> {
  const post = await readPost(groupId, activityId);
  const [item = null] = post ? await convertFeedResponse([post], blockStatus) : [];
  return item;
}

/**
 * The service's own position wins over the requested one, and `??` keeps an offset of 0. `count`
 * is the page size, not the number of items: a last page with 3 items and a limit of 10 still has
 * a `count` of 10.
 */
const toPage = async (
  { results, offset, limit }: FeedResponse,
  requested: { offset: number; limit: number },
  blockStatus?: BlockStatus,
): Promise<FeedPage> => ({
  startIndex: offset ?? requested.offset,
  count: limit ?? requested.limit,
  items: await convertFeedResponse(results, blockStatus),
});

export async function loadRegisteredGroup(
  groupId: string,
  offset: number,
  limit: number,
  blockStatus: BlockStatus = {},
  sort?: FeedSort,
): Promise<FeedPage> {
  // Any sort other than popular, including none, gives chronological order.
  const ranking = sort === FeedSort.POPULAR ? FeedRanking.POPULAR : FeedRanking.CHRONOLOGICAL;
  const response = await readGroup(groupId, { ranking, offset, limit, ...enrichment });
  return toPage(response, { offset, limit }, blockStatus);
}

/** Loads a page of the home timeline, as ranked by the service for the member. */
export async function loadRegisteredFeed(
  offset: number,
  limit: number,
  blockStatus?: BlockStatus,
  sort?: FeedSort,
): Promise<FeedPage> {
  const { streamConfig } = await getPlatform().getConfig();
  const client = await requireStreamClient();
  const options = {
    sort,
    feed_slug: StreamFeeds.TIMELINE,
    ranking: FeedRanking.CHRONOLOGICAL_PINNED,
    offset,
    limit,
    ...enrichment,
    enforceReactionCounts: true,
    endpoint: streamConfig.homeFeedEndpoint || 'quorvane_feed',
    app_os: 'web',
  };
  // The cast is needed because the options include fields that belong to the personalization
  // endpoint rather than to a plain feed read.
  const response: unknown = await client.personalizedFeed(options as GetFeedOptions);
  return toPage(response as FeedResponse, { offset, limit }, blockStatus);
}

export interface VisitedGroup {
  _id: string;
  lastViewed?: Date | string | number | null;
  hasNew?: boolean;
  pinnedActivityId?: string | null;
}

type Ids = { has(id: string): boolean } | readonly string[];
/**
 * Arrays have no `has`, so this check tells a Set from a list.
 */
const includesId = (ids: Ids, id: string): boolean =>
  'has' in ids ? ids.has(id) : ids.includes(id);

/**
 * Calls `handleGroup` for one group after another. Stops at the first error, which is only logged. Throws if there is no
 * client for the feed service.
 */
async function forEachGroup<Group>(
  groups: readonly Group[],
  handleGroup: (group: Group) => Promise<void>,
): Promise<void> {
  // Outside the `try`, so that a missing client rejects the call instead of being logged like a
  // failed group.
  await requireStreamClient();
  try {
    for (const group of groups) await handleGroup(group);
  } catch (error) {
    console.error('Not all groups could be looked through', getErrorMessage(error));
  }
}

/** Sets `hasNew` on groups whose newest post was written after the member's last visit, by another member who isn't blocked. */
export async function setHasNewForGroups<Group extends VisitedGroup>(
  groups: readonly Group[],
  memberId: string,
  blockedIds: Ids,
): Promise<Group[]> {
  await forEachGroup(groups, async (group) => {
    // A group that was never visited stays unmarked, and one that is already marked needs no
    // request.
    if (!group.lastViewed || group.hasNew) return;
    // Read without `enrichment`, since only the author and the time are used.
    const { results } = await readGroup(group._id, { limit: 1 });
    const newest = results[0] as StreamPost | undefined;
    const author = newest?.actor?.id;
    if (!newest?.time || !author || author === memberId || includesId(blockedIds, author)) return;
    // The service sends UTC times without a zone, and `Date` would read them as local time without
    // the added "Z". After a visit at 10:00:00 UTC, a post at 10:00:05 gives true, and one at
    // exactly 10:00:00 gives false.
    group.hasNew = new Date(group.lastViewed) < new Date(`${newest.time}Z`);
  });
  // The array is new, but it holds the caller's own group objects, which were changed in place.
  return [...groups];
}

/**
 * Returns the pinned posts by group id, except posts by the member and by blocked members. In spite of its name, changes
 * no group.
 */
export async function setPinnedActivityForGroups(
  groups: readonly VisitedGroup[],
  memberId: string,
  blockedIds: Ids,
): Promise<Record<string, FeedThread>> {
  const pinnedPosts: Record<string, FeedThread> = {};
  await forEachGroup(groups, async ({ _id, pinnedActivityId }) => {
    // Groups without a pinned post cost no request. They have no author below and so get no entry
    // in the result.
    const post = pinnedActivityId ? await readPost(_id, pinnedActivityId) : undefined;
    const author = post?.actor?.id;
    if (author && author !== memberId && !includesId(blockedIds, author)) {
      pinnedPosts[_id] = convertActivityToThread(post);
    }
  });
  return pinnedPosts;
}
