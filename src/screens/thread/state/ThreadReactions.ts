import type { ReactionAddOptions } from 'getstream';
import type { FeedReaction } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { currentRecord } from '@/services/posts/posts';
import { ownReaction } from '@/services/posts/reactions';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import type { ThreadFailure, ThreadStore } from './ThreadStore';

/** The member's own reactions to a post and what is said about it. */
export class ThreadReactions {
  constructor(private readonly thread: ThreadStore) {}

  /** A press that fails at the service is offered again, and fails here as well. */
  toggle = (
    kind: string,
    target: PostOrComment,
    data: Record<string, unknown>,
    options: ReactionAddOptions,
    wasActive: boolean,
  ): Promise<FeedReaction | undefined> => {
    const telling = async <Answer>(
      what: 'add' | 'remove',
      act: () => Promise<Answer>,
    ): Promise<Answer> => {
      try {
        return await act();
      } catch (failure) {
        const about: ThreadFailure = { what, id: target.id, kind };
        this.thread.fail(about, failure, () => {
          if (Boolean(ownReaction(currentRecord(target), kind)) !== wasActive) return; // another press was quicker
          this.toggle(kind, target, data, options, wasActive).catch(() => {}); // it is told again
        });
        throw failure;
      }
    };
    const { client } = this.thread;
    return toggleReaction({
      kind,
      target,
      wasActive,
      add: () => telling('add', () => addReaction(client, kind, target, data, options)),
      remove: (id) => telling('remove', () => removeReaction(client, id)),
    });
  };
}
