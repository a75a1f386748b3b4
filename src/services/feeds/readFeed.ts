import type { EnrichOptions, GetFeedOptions, ReactionFilterConditions } from 'getstream';
import { getVisibleItems } from '@/services/posts/visibleItems';
import { applyDeletion, cachePosts, timestampRequest } from '@/services/posts/postCache';
import type { FeedClient } from './feedClient';
import type { FeedActivity, FeedItem, FeedOptions, FeedPage, FeedReaction } from './types';
import { parseFeedItems, parseReaction } from './parseFeedRecords';

/** Fetches a page of a list. Screens can pass their own function, for example to modify the response. */
export type ReadPage<Item extends FeedItem = FeedActivity> = (
  client: FeedClient,
  feedGroup: string,
  /** If undefined, the signed-in member's own feed in this feed group. */
  feedId: string | undefined,
  options: FeedOptions,
) => Promise<FeedPage<Item>>;

/** Adds the fetched posts to the cache, and filters out items that the member shouldn't see. */
async function fetchAndCache<Item extends FeedItem>(
  fetchPage: () => Promise<unknown>,
): Promise<FeedPage<Item>> {
  const requestedAt = timestampRequest();
  const page = (await fetchPage()) as FeedPage<Item>;
  const results = parseFeedItems<Item>(page.results);
  cachePosts(results, requestedAt);
  return { ...page, results: getVisibleItems(results) };
}

// The SDK doesn't know this app's record types, hence the casts. It modifies the options, hence the copies.

export const readFeed = <Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  feedGroup: string,
  feedId: string | undefined,
  options: FeedOptions = {},
): Promise<FeedPage<Item>> =>
  fetchAndCache(() => client.feed(feedGroup, feedId).get({ ...options } as GetFeedOptions));

/** Fetches the home feed, which the service personalizes for the member. */
export const readHomeFeed = <Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  options: FeedOptions,
): Promise<FeedPage<Item>> =>
  fetchAndCache(() => client.personalizedFeed({ ...options } as GetFeedOptions));

/** Fetches posts by id. Posts that no longer exist disappear from all lists. */
export async function readActivities(
  client: FeedClient,
  ids: string[],
  options: EnrichOptions,
): Promise<FeedActivity[]> {
  const requestedAt = timestampRequest();
  const { results }: { results: unknown } = await client.getActivities({ ids, ...options });
  const posts = parseFeedItems<FeedActivity>(results);
  cachePosts(posts, requestedAt);
  for (const id of ids) if (!posts.some((post) => post.id === id)) applyDeletion(id);
  return posts;
}

/** Fetches reactions, newest first; with `id_gt` or `id_gte`, oldest first. Callers must filter out those of blocked members. */
export async function readReactions(
  client: FeedClient,
  conditions: ReactionFilterConditions,
): Promise<FeedPage<FeedReaction>> {
  const requestedAt = timestampRequest();
  const response: unknown = await client.reactions.filter({ ...conditions });
  const page = response as FeedPage<FeedReaction>;
  const results = page.results.flatMap((reaction) => parseReaction(reaction) ?? []);
  cachePosts(results, requestedAt);
  return { ...page, results };
}
