import type { EnrichOptions, GetFeedOptions, ReactionFilterConditions } from 'getstream';
import { inSight } from '@/services/posts/inSight';
import { noteDeletion, takeInPosts, timeOfAsking } from '@/services/posts/posts';
import type { FeedClient } from './feedClient';
import type { FeedActivity, FeedItem, FeedOptions, FeedPage, FeedReaction } from './types';
import { wholeItems, wholeReaction } from './wholeRecords';

/** How a list gets its pages. What a screen gives instead may also change the answer. */
export type ReadPage<Item extends FeedItem = FeedActivity> = (
  client: FeedClient,
  feedGroup: string,
  /** Without one it is the member's own feed of the group. */
  feedId: string | undefined,
  options: FeedOptions,
) => Promise<FeedPage<Item>>;

/** Whatever is read is known to the whole app, and no list has to leave out what nobody is to see. */
async function takenIn<Item extends FeedItem>(
  read: () => Promise<unknown>,
): Promise<FeedPage<Item>> {
  const asked = timeOfAsking();
  const page = (await read()) as FeedPage<Item>;
  const results = wholeItems<Item>(page.results);
  takeInPosts(results, asked);
  return { ...page, results: inSight(results) };
}

// The kit doesn't know this app's records, and it changes the options it is given.

export const readFeed = <Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  feedGroup: string,
  feedId: string | undefined,
  options: FeedOptions = {},
): Promise<FeedPage<Item>> =>
  takenIn(() => client.feed(feedGroup, feedId).get({ ...options } as GetFeedOptions));

/** The home timeline as the service puts it together for the member. */
export const readHomeFeed = <Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  options: FeedOptions,
): Promise<FeedPage<Item>> =>
  takenIn(() => client.personalizedFeed({ ...options } as GetFeedOptions));

/** Those of the posts that still exist. The others are gone for every list. */
export async function readActivities(
  client: FeedClient,
  ids: string[],
  options: EnrichOptions,
): Promise<FeedActivity[]> {
  const asked = timeOfAsking();
  const { results }: { results: unknown } = await client.getActivities({ ids, ...options });
  const posts = wholeItems<FeedActivity>(results);
  takeInPosts(posts, asked);
  for (const id of ids) if (!posts.some((post) => post.id === id)) noteDeletion(id);
  return posts;
}

/** Newest first; with `id_gt` or `id_gte` oldest first. Also those of blocked members. */
export async function readReactions(
  client: FeedClient,
  conditions: ReactionFilterConditions,
): Promise<FeedPage<FeedReaction>> {
  const asked = timeOfAsking();
  const answer: unknown = await client.reactions.filter({ ...conditions });
  const page = answer as FeedPage<FeedReaction>;
  const results = page.results.flatMap((reaction) => wholeReaction(reaction) ?? []);
  takeInPosts(results, asked);
  return { ...page, results };
}
