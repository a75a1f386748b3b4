import type { ReactionAddOptions } from 'getstream';
import type { FeedReaction } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { getCurrentRecord } from '@/services/posts/postCache';
import { getOwnReaction } from '@/services/posts/reactions';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import type { FailedThreadAction, ThreadStore } from './ThreadStore';

/** Adds and removes the signed-in member's reactions to the post, its comments and their replies. */
export class ThreadReactions {
  constructor(private readonly thread: ThreadStore) {}

  /** Adds or removes a reaction. If the request fails, offers a retry and rejects. */
  toggle = (
    kind: string,
    target: PostOrComment,
    data: Record<string, unknown>,
    options: ReactionAddOptions,
    wasActive: boolean,
  ): Promise<FeedReaction | undefined> => {
    const withRetryOffer = async <Result>(
      what: 'add' | 'remove',
      request: () => Promise<Result>,
    ): Promise<Result> => {
      try {
        return await request();
      } catch (failure) {
        const failedAction: FailedThreadAction = { what, id: target.id, kind };
        this.thread.handleFailure(failedAction, failure, () => {
          if (Boolean(getOwnReaction(getCurrentRecord(target), kind)) !== wasActive) return; // changed by another tap
          this.toggle(kind, target, data, options, wasActive).catch(() => {}); // `withRetryOffer` has handled the error
        });
        throw failure;
      }
    };
    const { client } = this.thread;
    return toggleReaction({
      kind,
      target,
      wasActive,
      add: () => withRetryOffer('add', () => addReaction(client, kind, target, data, options)),
      remove: (id) => withRetryOffer('remove', () => removeReaction(client, id)),
    });
  };
}
