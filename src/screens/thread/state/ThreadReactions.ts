import type { ReactionAddOptions } from 'getstream';
import { withoutChild, withoutReaction } from '@/services/feeds/state/reactions';
import type { FeedReaction } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';
import type { ThreadStore } from './ThreadStore';
import { changeRecord, findRecord } from './threadState';

/** The member's own reactions to a post and what is said about it. */
export class ThreadReactions {
  private readonly running = new Set<string>();

  constructor(private readonly thread: ThreadStore) {}

  /**
   * Adds the member's reaction, or takes it away when there is one. Counts change when the service has answered. Fails when
   * it doesn't, and when an earlier press on the same is still on its way.
   */
  toggle = async (
    kind: string,
    target: PostOrComment,
    data: Record<string, unknown>,
    options: ReactionAddOptions,
    isActive: boolean,
  ): Promise<FeedReaction | undefined> => {
    const key = `${kind} ${target.id}`;
    if (this.running.has(key)) throw new Error('An earlier press is still on its way');
    this.running.add(key);
    try {
      return await (isActive ? this.remove(kind, target) : this.add(kind, target, data, options));
    } catch (failure) {
      const about = { what: isActive ? 'remove' : 'add', id: target.id, kind } as const;
      this.thread.fail(about, failure, () => {
        if (Boolean(this.ownOf(kind, target)) !== isActive) return; // another press was quicker
        this.toggle(kind, target, data, options, isActive).catch(() => {}); // it is told again
      });
      throw failure;
    } finally {
      this.running.delete(key);
    }
  };

  private ownOf(kind: string, target: PostOrComment): FeedReaction | undefined {
    const record = findRecord(this.thread.getState(), target.id) ?? target;
    return (isComment(record) ? record.own_children : record.own_reactions)?.[kind]?.[0];
  }

  private async add(
    kind: string,
    target: PostOrComment,
    data: Record<string, unknown>,
    options: ReactionAddOptions,
  ): Promise<FeedReaction> {
    const { reactions } = this.thread.client;
    const added: unknown = await (isComment(target)
      ? reactions.addChild(kind, target.id, data, options)
      : reactions.add(kind, target.id, data, options));
    this.thread.receive(added as FeedReaction);
    return added as FeedReaction;
  }

  private async remove(kind: string, target: PostOrComment): Promise<undefined> {
    const known = this.ownOf(kind, target);
    if (!known) throw new Error('The reaction to take away is not known');
    try {
      await this.thread.client.reactions.delete(known.id);
    } catch (failure) {
      // It may have been taken away on another device.
      if ((failure as { response?: { status?: number } }).response?.status !== 404) throw failure;
    }
    this.thread.update((state) => {
      const rest = { ...state, gone: [...state.gone, known.id] };
      return isComment(target)
        ? changeRecord(rest, target.id, (comment) => withoutChild(comment, kind, known.id))
        : { ...rest, post: rest.post && withoutReaction(rest.post, kind, known.id) };
    });
  }
}
