import type { ReactionAddOptions } from 'getstream';
import { explain, kindOf } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { feedClient, type FeedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import { member } from '@/services/session/appStore';

/** Tells the member what went wrong. Of what is gone they are told already. */
async function telling<Answer>(act: (client: FeedClient) => Promise<Answer>): Promise<Answer> {
  try {
    const client = feedClient(member().streamToken);
    if (!client) throw new Error('');
    return await act(client);
  } catch (failure) {
    if (kindOf(failure) !== 'gone') QVAlerts.showToast(explain(failure));
    throw failure;
  }
}

/** What the buttons for likes and bookmarks do in lists that are no feeds. */
export const toggleHere = (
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
    add: () => telling((client) => addReaction(client, kind, target, data, options)),
    remove: (id) => telling((client) => removeReaction(client, id)),
  });
