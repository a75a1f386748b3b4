import type { EnrichOptions, ReactionFilterConditions, StreamClient } from 'getstream';
import type { FeedActivity, FeedReaction } from './records';
import { getClient } from './streamClient';

// The SDK's types don't include the custom fields of our records, so responses are cast.

export interface ReactionPage {
  results: FeedReaction[];
  /** URL of the next page. Empty on the last one. */
  next?: string;
}

/** Enrichment options for posts that are shown as cards. */
export const fullEnrichment = {
  withOwnReactions: true,
  withRecentReactions: true,
  withReactionCounts: true,
  withOwnChildren: true,
};

/** Returns the shared client. Throws if there is none. */
export async function requireStreamClient(): Promise<StreamClient> {
  const client = await getClient();
  if (!client) throw new Error('There is no Stream client');
  return client;
}

/** Returns reactions, newest first. The default `limit` is 10. */
export async function filterReactions(conditions: ReactionFilterConditions): Promise<ReactionPage> {
  const { reactions } = await requireStreamClient();
  const response: unknown = await reactions.filter({ ...conditions });
  return response as ReactionPage;
}

export async function readReaction(id: string): Promise<FeedReaction> {
  const { reactions } = await requireStreamClient();
  const response: unknown = await reactions.get(id);
  return response as FeedReaction;
}

/** Returns the activities that still exist. Their order can differ from that of `ids`. */
export async function readActivities(
  ids: string[],
  options: EnrichOptions & { limit?: number } = fullEnrichment,
): Promise<FeedActivity[]> {
  const client = await requireStreamClient();
  const { results }: { results: unknown } = await client.getActivities({ ids, ...options });
  return results as FeedActivity[];
}

/** Waits for a request. Returns undefined if the record was deleted, and throws all other errors. */
export async function undefinedIfDeleted<Result>(
  request: Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await request;
  } catch (error) {
    const { response } = error as { response?: { status?: number } };
    if (response?.status === 404) return undefined;
    throw error;
  }
}
