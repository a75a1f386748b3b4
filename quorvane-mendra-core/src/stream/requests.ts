import type { EnrichOptions, ReactionFilterConditions, StreamClient } from 'getstream';
import type { FeedActivity, FeedReaction } from './records';
import { getClient } from './streamClient';

// The kit doesn't know the records of these apps.

export interface ReactionPage {
  results: FeedReaction[];
  /** The address of the page that follows, empty at the end. */
  next?: string;
}

/** What a post is read with to be shown as a card. */
export const fullEnrichment = {
  withOwnReactions: true,
  withRecentReactions: true,
  withReactionCounts: true,
  withOwnChildren: true,
};

/** The one client, for who can't do without. */
export async function connected(): Promise<StreamClient> {
  const client = await getClient();
  if (!client) throw new Error('There is no Stream client');
  return client;
}

/** Newest first, and 10 when no `limit` is given. */
export async function filterReactions(conditions: ReactionFilterConditions): Promise<ReactionPage> {
  const { reactions } = await connected();
  const answer: unknown = await reactions.filter({ ...conditions });
  return answer as ReactionPage;
}

export async function readReaction(id: string): Promise<FeedReaction> {
  const { reactions } = await connected();
  const answer: unknown = await reactions.get(id);
  return answer as FeedReaction;
}

/** Those of the activities that still exist, in the service's order. */
export async function readActivities(
  ids: string[],
  options: EnrichOptions & { limit?: number } = fullEnrichment,
): Promise<FeedActivity[]> {
  const client = await connected();
  const { results }: { results: unknown } = await client.getActivities({ ids, ...options });
  return results as FeedActivity[];
}

/** What was deleted is no failure to whoever can do without it. */
export async function ifThere<Found>(reading: Promise<Found>): Promise<Found | undefined> {
  try {
    return await reading;
  } catch (failure) {
    const { response } = failure as { response?: { status?: number } };
    if (response?.status === 404) return undefined;
    throw failure;
  }
}
