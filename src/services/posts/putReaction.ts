import type { FeedClient } from '@/services/feeds/feedClient';
import { requireAllowedSize } from '@/services/feeds/recordSize';
import type { FeedReaction } from '@/services/feeds/types';
import { getErrorStatus } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';

interface NewReaction {
  activity_id?: string;
  /** Id of the comment or reply that the reaction belongs to. */
  parent?: string;
  kind: string;
  data?: object;
  target_feeds?: string[];
}

/**
 * Adds a reaction with an id that the app chose. Status 409 means that the id already exists: an earlier request succeeded, but
 * its response was lost. In this case, returns the existing reaction. Throws a `TextTooLongError` if a comment is too long for the
 * service.
 */
export async function putReaction(
  client: FeedClient,
  id: string,
  reaction: NewReaction,
): Promise<FeedReaction> {
  const { reactions } = client;
  const body = { id, ...reaction };
  requireAllowedSize(body);
  try {
    // The SDK's own methods can't set the id of a reply.
    return await retryOnce(() =>
      client.post<FeedReaction>({
        url: reactions.buildURL(),
        body,
        token: reactions.token,
      }),
    );
  } catch (failure) {
    if (getErrorStatus(failure) !== 409) throw failure;
    const existingReaction: unknown = await reactions.get(id);
    return existingReaction as FeedReaction;
  }
}
