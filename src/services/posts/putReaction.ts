import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import { statusOf } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';

interface NewReaction {
  activity_id?: string;
  /** The comment or reply that it is about. */
  parent?: string;
  kind: string;
  data?: object;
  target_feeds?: string[];
}

/** Posts a reaction under an id of ours. One that is there already was sent before, and its answer lost. */
export async function putReaction(
  client: FeedClient,
  id: string,
  reaction: NewReaction,
): Promise<FeedReaction> {
  const { reactions } = client;
  try {
    // The kit's own operations give no id to a reply.
    return await askTwice(() =>
      client.post<FeedReaction>({
        url: reactions.buildURL(),
        body: { id, ...reaction },
        token: reactions.token,
      }),
    );
  } catch (failure) {
    if (statusOf(failure) !== 409) throw failure;
    const known: unknown = await reactions.get(id);
    return known as FeedReaction;
  }
}
