/*
 * Wraps the add and remove requests of a reaction toggle, so that a failure is shown to the member
 * and still reaches the toggle logic. The client is looked up with the member's current token for
 * each request, not once in advance.
 */
import type { ReactionAddOptions } from 'getstream';
import { feedClient, type FeedClient } from '@/services/feeds/feedClient';
import { showReactionFailure } from '@/services/feeds/feedFailures';
import type { FeedReaction } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import { member } from '@/services/session/appStore';

async function withErrorToast<Result>(
  request: (client: FeedClient) => Promise<Result>,
): Promise<Result> {
  try {
    const client = feedClient(member().streamToken);
    if (!client) throw new Error(''); // the toast shows a general message
    // Without `await`, a rejected request would leave this function without passing through the
    // catch block.
    return await request(client);
  } catch (failure) {
    showReactionFailure(failure);
    // Rethrown so that `toggleReaction` gets a rejected promise rather than an undefined result.
    throw failure;
  }
}

/** Toggles a like or bookmark in lists that aren't feeds. Shows errors as toasts. */
export const toggleReactionWithToast = (
  kind: string,
  target: PostOrComment,
  data: Record<string, unknown>,
  options: ReactionAddOptions,
  wasActive: boolean,
): Promise<FeedReaction | undefined> =>
  toggleReaction({
    kind,
    target,
    wasActive,
    add: () => withErrorToast((client) => addReaction(client, kind, target, data, options)),
    remove: (id) => withErrorToast((client) => removeReaction(client, id)),
  });
