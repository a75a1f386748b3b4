import type { ReactionAddOptions } from 'getstream';
import { PAGE_SIZE } from 'quorvane-mendra-core';
import type { PostOrComment } from '@/services/members/authors';
import { changePost, currentRecord } from '@/services/posts/posts';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import { readReactions } from '../readFeed';
import type { FeedActivity, FeedReaction, ReactionPages } from '../types';
import type { FeedStore } from './FeedStore';
import { markIn } from './paging';

type Data = Record<string, unknown>;

/** The member's own reactions to what a list shows. Failures are told to the owner of the list, and passed on. */
export class FeedReactions {
  constructor(private readonly feed: FeedStore) {}

  private get client() {
    const { client } = this.feed.settings;
    if (!client) throw new Error('There is no session');
    return client;
  }

  private async telling<Answer>(
    operation: string,
    detail: { kind?: string; [field: string]: unknown },
    act: () => Promise<Answer>,
  ): Promise<Answer> {
    try {
      return await act();
    } catch (failure) {
      this.feed.report(failure, operation, detail);
      throw failure;
    }
  }

  onAddReaction = (
    kind: string,
    target: PostOrComment,
    data?: Data,
    options?: ReactionAddOptions,
  ): Promise<FeedReaction> =>
    this.telling('add-reaction', { kind, activity: target, data }, () =>
      addReaction(this.client, kind, target, data, options),
    );

  onRemoveReaction = (kind: string, target: PostOrComment, reactionId: string): Promise<void> =>
    this.telling('delete-reaction', { kind, activity: target }, () =>
      removeReaction(this.client, reactionId),
    );

  onToggleReaction = (
    kind: string,
    target: PostOrComment,
    data?: Data,
    options?: ReactionAddOptions,
    wasActive?: boolean,
  ): Promise<FeedReaction | undefined> =>
    toggleReaction({
      kind,
      target,
      wasActive,
      add: () => this.onAddReaction(kind, target, data, options),
      remove: (id) => this.onRemoveReaction(kind, target, id),
    });

  onRemoveActivity = (activityId: string): Promise<void> =>
    this.telling('delete-activity', { activityId }, async () => {
      const { feedGroup, feedId } = this.feed.settings;
      await this.client.feed(feedGroup, feedId).removeActivity(activityId);
      this.feed.onDeleteActivity(activityId);
    });

  /** Reads on in the reactions of one kind that the post holds, from the newest down or from the oldest up. */
  loadNextReactions = async (
    activityId: string,
    kind: string,
    _path?: (string | number)[],
    oldestToNewest = false,
  ): Promise<void> => {
    const order = oldestToNewest ? 'oldest' : 'latest';
    const lists = `${order}_reactions` as const;
    const pages = `${order}_reactions_extra` as const;
    const post = () => currentRecord<Partial<FeedActivity> & { id: string }>({ id: activityId });
    const listed = () => post()[lists]?.[kind] ?? [];

    const page = post()[pages]?.[kind];
    if (page?.refreshing || (page && !page.next)) return;
    const last = listed().at(-1);
    // A post is older than all reactions to it.
    const first = oldestToNewest ? `?id_gte=${activityId}` : last ? `?id_lt=${last.id}` : '?';
    const next = page?.next ?? first;

    const set = (paging: { next: string; refreshing: boolean }, more: readonly FeedReaction[]) =>
      changePost(activityId, {
        [lists]: { ...post()[lists], [kind]: [...listed(), ...more] },
        [pages]: { ...post()[pages], [kind]: paging } satisfies ReactionPages,
      });

    set({ next, refreshing: true }, []);
    try {
      const answer = await readReactions(this.client, {
        activity_id: activityId,
        kind,
        limit: PAGE_SIZE,
        ...markIn(next),
      });
      const isListed = ({ id }: FeedReaction) => listed().some((known) => known.id === id);
      const more = answer.results.filter((reaction) => !isListed(reaction));
      set({ next: answer.next ?? '', refreshing: false }, more);
    } catch (failure) {
      set({ next, refreshing: false }, []);
      this.feed.report(failure, 'get-reactions', { kind });
    }
  };
}
