import type { ReactionAddOptions } from 'getstream';
import { PAGE_SIZE } from 'quorvane-mendra-core';
import type { PostOrComment } from '@/services/members/authors';
import { changePost, getCurrentRecord } from '@/services/posts/postCache';
import { addReaction, removeReaction, toggleReaction } from '@/services/posts/toggleReaction';
import { readReactions } from '../readFeed';
import type { FeedActivity, FeedReaction, ReactionPages } from '../types';
import type { FeedStore } from './FeedStore';
import { parseCursor } from './pageCursor';

type Data = Record<string, unknown>;

/**
 * Requests about the posts of a feed: adds and removes the member's reactions, deletes posts, and loads everybody's reactions.
 * Errors are passed to the feed's `onError`. All methods except `loadNextReactions` also rethrow them.
 */
export class FeedReactions {
  constructor(private readonly feed: FeedStore) {}

  private get client() {
    const { client } = this.feed.settings;
    if (!client) throw new Error('There is no session');
    return client;
  }

  private async withErrorReport<Result>(
    operation: string,
    detail: { kind?: string; [field: string]: unknown },
    request: () => Promise<Result>,
  ): Promise<Result> {
    try {
      return await request();
    } catch (failure) {
      this.feed.reportError(failure, operation, detail);
      throw failure;
    }
  }

  onAddReaction = (
    kind: string,
    target: PostOrComment,
    data?: Data,
    options?: ReactionAddOptions,
  ): Promise<FeedReaction> =>
    this.withErrorReport('add-reaction', { kind, activity: target, data }, () =>
      addReaction(this.client, kind, target, data, options),
    );

  onRemoveReaction = (kind: string, target: PostOrComment, reactionId: string): Promise<void> =>
    this.withErrorReport('delete-reaction', { kind, activity: target }, () =>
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

  /** Deletes a post at the service. `onDeleteActivity` then removes it from the list. */
  onRemoveActivity = (activityId: string): Promise<void> =>
    this.withErrorReport('delete-activity', { activityId }, async () => {
      const { feedGroup, feedId } = this.feed.settings;
      await this.client.feed(feedGroup, feedId).removeActivity(activityId);
      this.feed.onDeleteActivity(activityId);
    });

  /**
   * Loads the next page of a post's reactions of one kind, from newest to oldest or from oldest to newest. `_path` is unused, since
   * the post is found by its id, but the `ReactionList` of sister apps still passes it.
   */
  loadNextReactions = async (
    activityId: string,
    kind: string,
    _path?: (string | number)[],
    oldestToNewest = false,
  ): Promise<void> => {
    const order = oldestToNewest ? 'oldest' : 'latest';
    const listsKey = `${order}_reactions` as const;
    const pagesKey = `${order}_reactions_extra` as const;
    const getPost = () =>
      getCurrentRecord<Partial<FeedActivity> & { id: string }>({ id: activityId });
    const getLoaded = () => getPost()[listsKey]?.[kind] ?? [];

    const page = getPost()[pagesKey]?.[kind];
    if (page?.refreshing || (page && !page.next)) return;
    const lastLoaded = getLoaded().at(-1);
    // `id_gte` with the post's id starts at the oldest reaction: ids are sorted by time, and a post is older than its reactions.
    const firstPageQuery = oldestToNewest
      ? `?id_gte=${activityId}`
      : lastLoaded
        ? `?id_lt=${lastLoaded.id}`
        : '?';
    const next = page?.next ?? firstPageQuery;

    const updatePost = (
      paging: { next: string; refreshing: boolean },
      newReactions: readonly FeedReaction[],
    ) =>
      changePost(activityId, {
        [listsKey]: { ...getPost()[listsKey], [kind]: [...getLoaded(), ...newReactions] },
        [pagesKey]: { ...getPost()[pagesKey], [kind]: paging } satisfies ReactionPages,
      });

    updatePost({ next, refreshing: true }, []);
    try {
      const response = await readReactions(this.client, {
        activity_id: activityId,
        kind,
        limit: PAGE_SIZE,
        ...parseCursor(next),
      });
      const isLoaded = ({ id }: FeedReaction) =>
        getLoaded().some((loadedReaction) => loadedReaction.id === id);
      const newReactions = response.results.filter((reaction) => !isLoaded(reaction));
      updatePost({ next: response.next ?? '', refreshing: false }, newReactions);
    } catch (failure) {
      updatePost({ next, refreshing: false }, []);
      this.feed.reportError(failure, 'get-reactions', { kind });
    }
  };
}
