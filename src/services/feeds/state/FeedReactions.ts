import type { ReactionAddOptions } from 'getstream';
import { PAGE_SIZE } from 'quorvane-mendra-core';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { readReactions } from '../readFeed';
import type { FeedActivity, FeedReaction, ReactionPages, ReactionsByKind } from '../types';
import { changeActivity, getActivityPath } from './feedState';
import type { FeedStore } from './FeedStore';
import { markIn } from './paging';
import { changeComment, findComment, withChild, withoutChild } from './reactions';

type Data = Record<string, unknown>;

/** The member's own reactions to what a list shows. The list changes when the service has answered. */
export class FeedReactions {
  private readonly running = new Set<string>();

  constructor(private readonly feed: FeedStore) {}

  onAddReaction = (
    kind: string,
    activity: FeedActivity,
    data: Data = {},
    options: ReactionAddOptions = {},
  ) => this.add(kind, activity, data, options);

  onAddChildReaction = (
    kind: string,
    comment: FeedReaction,
    data: Data = {},
    options: ReactionAddOptions = {},
  ) => this.add(kind, comment, data, options);

  onRemoveReaction = (kind: string, activity: FeedActivity, reactionId: string) =>
    this.remove(kind, activity, reactionId);

  onRemoveChildReaction = (kind: string, comment: FeedReaction, reactionId: string) =>
    this.remove(kind, comment, reactionId);

  /**
   * Adds the member's reaction, or takes it away when there is one. Gives the added reaction, and nothing after taking one
   * away. Fails when the service does, and when an earlier press on the same is still on its way.
   */
  onToggleReaction = (
    kind: string,
    activity: FeedActivity,
    data: Data = {},
    options: ReactionAddOptions = {},
    isActive?: boolean,
  ) => this.toggle(kind, activity, data, options, isActive);

  onToggleChildReaction = (
    kind: string,
    comment: FeedReaction,
    data: Data = {},
    options: ReactionAddOptions = {},
    isActive?: boolean,
  ) => this.toggle(kind, comment, data, options, isActive);

  private get client() {
    const { client } = this.feed.settings;
    if (!client) throw new Error('There is no session');
    return client;
  }

  /** The record as the list has it now: a press may come from an older one. */
  private current(target: PostOrComment): PostOrComment {
    if (!isComment(target)) return this.activity(target.id) ?? target;
    const post = this.activity(target.activity_id);
    return (post && findComment(post, target.id)) ?? target;
  }

  private change(target: PostOrComment, update: (activity: FeedActivity) => FeedActivity): void {
    const activityId = isComment(target) ? target.activity_id : target.id;
    this.feed.update((state) => changeActivity(state, activityId, update));
  }

  private async add(kind: string, target: PostOrComment, data: Data, options: ReactionAddOptions) {
    let added: unknown;
    try {
      const { reactions } = this.client;
      added = isComment(target)
        ? await reactions.addChild(kind, target.id, data, options)
        : await reactions.add(kind, target.id, data, options);
    } catch (failure) {
      this.feed.report(failure, 'add-reaction', { kind, activity: target, data });
      throw failure;
    }
    const reaction = added as FeedReaction;
    if (isComment(target)) {
      this.change(target, (activity) =>
        changeComment(activity, target.id, (comment) => withChild(comment, reaction, true)),
      );
    } else {
      this.feed.countOwn(target.id, reaction);
    }
    return reaction;
  }

  private async remove(kind: string, target: PostOrComment, reactionId: string): Promise<void> {
    try {
      await this.client.reactions.delete(reactionId);
    } catch (failure) {
      // It may have been taken away on another device.
      if ((failure as { response?: { status?: number } }).response?.status !== 404) {
        this.feed.report(failure, 'delete-reaction', { kind, activity: target });
        throw failure;
      }
    }
    if (isComment(target)) {
      this.change(target, (activity) =>
        changeComment(activity, target.id, (comment) => withoutChild(comment, kind, reactionId)),
      );
    } else {
      this.feed.onDeleteReaction(kind, target, reactionId);
    }
  }

  private async toggle(
    kind: string,
    target: PostOrComment,
    data: Data,
    options: ReactionAddOptions,
    isActive?: boolean,
  ): Promise<FeedReaction | undefined> {
    const key = `${kind} ${target.id}`;
    if (this.running.has(key)) throw new Error('An earlier press is still on its way');
    this.running.add(key);
    try {
      const record = this.current(target);
      const own = isComment(record) ? record.own_children : record.own_reactions;
      const [known] = own?.[kind] ?? [];
      if (!(isActive ?? known)) return await this.add(kind, target, data, options);
      if (!known) throw new Error('The reaction to take away is not known');
      await this.remove(kind, target, known.id);
      return undefined;
    } finally {
      this.running.delete(key);
    }
  }

  onRemoveActivity = async (activityId: string): Promise<void> => {
    const { feedGroup, feedId } = this.feed.settings;
    try {
      await this.client.feed(feedGroup, feedId).removeActivity(activityId);
    } catch (failure) {
      this.feed.report(failure, 'delete-activity', { activityId });
      throw failure;
    }
    this.feed.onDeleteActivity(activityId);
  };

  /** Reads on in the reactions of one kind that the activity holds, from the newest down or from the oldest up. */
  loadNextReactions = async (
    activityId: string,
    kind: string,
    _path?: (string | number)[],
    oldestToNewest = false,
  ): Promise<void> => {
    const order = oldestToNewest ? 'oldest' : 'latest';
    const lists = `${order}_reactions` as const;
    const pages = `${order}_reactions_extra` as const;
    const listOf = (activity: FeedActivity) => activity[lists]?.[kind] ?? [];

    const found = this.activity(activityId);
    const page = found?.[pages]?.[kind];
    if (!found || page?.refreshing || (page && !page.next)) return;
    const last = listOf(found).at(-1);
    // An activity is older than all reactions to it.
    const first = oldestToNewest ? `?id_gte=${activityId}` : last ? `?id_lt=${last.id}` : '?';
    const next = page?.next ?? first;

    const set = (
      shown: ReactionsByKind | undefined,
      paging: { next: string; refreshing: boolean },
    ) =>
      this.feed.update((state) =>
        changeActivity(state, activityId, (activity) => ({
          ...activity,
          [lists]: shown ?? activity[lists],
          [pages]: { ...activity[pages], [kind]: paging } satisfies ReactionPages,
        })),
      );

    set(undefined, { next, refreshing: true });
    try {
      const answer = await readReactions(this.client, {
        activity_id: activityId,
        kind,
        limit: PAGE_SIZE,
        ...markIn(next),
      });
      const activity = this.activity(activityId);
      if (!activity) return;
      const shown = listOf(activity);
      const more = answer.results.filter(({ id }) => !shown.some((known) => known.id === id));
      set(
        { ...activity[lists], [kind]: [...shown, ...more] },
        { next: answer.next ?? '', refreshing: false },
      );
    } catch (failure) {
      set(undefined, { next, refreshing: false });
      this.feed.report(failure, 'get-reactions', { kind });
    }
  };

  private activity(id: string): FeedActivity | undefined {
    const state = this.feed.getState();
    const [row = '', , place] = getActivityPath(state, id);
    const entry = state.activities[row];
    return entry && 'activities' in entry ? entry.activities[Number(place)] : entry;
  }
}
