import type { EnrichOptions, GetFeedOptions, ReactionFilterConditions } from 'getstream';
import { isBlocked } from '@/services/members/isBlocked';
import type { FeedClient } from './feedClient';
import type { FeedActivity, FeedItem, FeedOptions, FeedPage, FeedReaction } from './types';
import { withoutActors } from './withoutActors';

/** How a list gets its pages. What a screen gives instead may also change the answer. */
export type ReadPage<Item extends FeedItem = FeedActivity> = (
  client: FeedClient,
  feedGroup: string,
  /** Without one it is the member's own feed of the group. */
  feedId: string | undefined,
  options: FeedOptions,
) => Promise<FeedPage<Item>>;

/** No list shows what blocked members did. It is left out here, so that no list has to see to it. */
const withoutBlocked = <Item extends FeedItem>(page: FeedPage<Item>): FeedPage<Item> => ({
  ...page,
  results: withoutActors(page.results, isBlocked),
});

// The kit doesn't know this app's records, and it changes the options it is given.

export async function readFeed<Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  feedGroup: string,
  feedId: string | undefined,
  options: FeedOptions = {},
): Promise<FeedPage<Item>> {
  const answer: unknown = await client
    .feed(feedGroup, feedId)
    .get({ ...options } as GetFeedOptions);
  return withoutBlocked(answer as FeedPage<Item>);
}

/** The home timeline as the service puts it together for the member. */
export async function readHomeFeed<Item extends FeedItem = FeedActivity>(
  client: FeedClient,
  options: FeedOptions,
): Promise<FeedPage<Item>> {
  const answer: unknown = await client.personalizedFeed({ ...options } as GetFeedOptions);
  return withoutBlocked(answer as FeedPage<Item>);
}

/** Those of the activities that still exist. */
export async function readActivities(
  client: FeedClient,
  ids: string[],
  options: EnrichOptions,
): Promise<FeedActivity[]> {
  const { results }: { results: unknown } = await client.getActivities({ ids, ...options });
  return results as FeedActivity[];
}

/** Newest first; with `id_gt` or `id_gte` oldest first. */
export async function readReactions(
  client: FeedClient,
  conditions: ReactionFilterConditions,
): Promise<FeedPage<FeedReaction>> {
  const answer: unknown = await client.reactions.filter({ ...conditions });
  return answer as FeedPage<FeedReaction>;
}
