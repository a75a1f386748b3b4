import { randomUUID } from 'node:crypto';
import { groupsIn } from './aggregate';
import { teamFields } from './removeTeamFields';
import { followersOf, newestFirst, getInsertionIndex } from './contents';
import { activityRecord } from './enrich';
import { HttpError } from '../../service/httpError';
import { withoutPrototype } from '../../world/withoutPrototype';
import { isData } from './state';
import type { Activity, JsonObject, FeedsState, FeedUser, Json, Reaction } from './state';
import { now } from './time';

/** Sent on the realtime channel to the subscribers of a feed. */
interface FeedChange {
  feed: string;
  new: JsonObject[];
  deleted: string[];
  deleted_foreign_ids: [foreignId: string, time: string][];
  mark_seen?: string[];
  mark_read?: string[];
}

interface NewReaction {
  id?: string;
  kind: string;
  by: string;
  /** The post, or the reaction that this one replies to. */
  on: { activity: string } | { reaction: string };
  data?: JsonObject;
  /** Feeds in which an activity announces the reaction, such as the notifications of the post's author. */
  targetFeeds?: string[];
  /** Additional fields of the activity in `targetFeeds`. */
  targetFeedsExtraData?: JsonObject;
  at?: string;
}

const maxReactionDepth = 3;
/** Fields of a post that its author can't change. */
const fixedFields = new Set([
  ...['id', 'actor', 'verb', 'foreign_id', 'time', 'to', 'reaction', '__proto__'],
  ...teamFields,
  'permissions',
]);

/** Stores the records of the feeds, keeps them consistent and notifies listeners of changes. */
export class FeedRecords {
  private readonly listeners = new Set<(change: FeedChange) => void>();
  private isAddingMany = false;

  /** `getState` is called for each access, because a reset replaces the whole state. */
  constructor(private readonly getState: () => FeedsState) {}

  get state(): FeedsState {
    return this.getState();
  }

  onChange(listener: (change: FeedChange) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  protected notify(feeds: Iterable<string>, change: Partial<FeedChange>) {
    for (const feed of feeds) {
      for (const listener of this.listeners) {
        listener({ feed, new: [], deleted: [], deleted_foreign_ids: [], ...change });
      }
    }
  }

  /** Returns the ids of a feed's activities. Creates the feed if necessary, and makes all home timelines follow a new group. */
  private getOrCreateFeed(feed: string): string[] {
    const { feeds, follows } = this.state;
    const existing = feeds[feed];
    if (existing) return existing;
    if (feed.startsWith('group:')) {
      for (const follower of Object.keys(follows)) {
        if (follower.startsWith('timeline:')) this.follow(follower, feed);
      }
    }
    return (feeds[feed] = []);
  }

  createGroup(groupId: string) {
    this.getOrCreateFeed(`group:${groupId}`);
  }

  /** Adds a member, whose home timeline then follows all groups, or updates an existing one. */
  putUser(id: string, data: JsonObject): FeedUser {
    const { users, feeds, follows } = this.state;
    const time = now();
    follows[`timeline:${id}`] ??= Object.keys(feeds).filter((feed) => feed.startsWith('group:'));
    return (users[id] = { id, created_at: users[id]?.created_at ?? time, updated_at: time, data });
  }

  /** Speeds up adding many activities: the feeds are sorted once at the end. */
  addMany(addAll: () => void) {
    const { feeds } = this.state;
    const previousLengths = new Map(Object.entries(feeds).map(([feed, ids]) => [feed, ids.length]));
    this.isAddingMany = true;
    addAll();
    this.isAddingMany = false;
    for (const [feed, ids] of Object.entries(feeds)) {
      if (ids.length === previousLengths.get(feed)) continue;
      // Of several activities with the same time, the last one added comes first, so reverse the ids before sorting.
      feeds[feed] = newestFirst(this.state, ids.toReversed());
    }
  }

  /** Returns the stored activity if a client sends it again because the response was lost. Compares time and foreign id. */
  private findDuplicate(ids: string[], { time, foreign_id }: Activity): Activity | undefined {
    const { activities } = this.state;
    if (foreign_id === '' || this.isAddingMany) return undefined;
    for (let index = getInsertionIndex(this.state, ids, time); index < ids.length; index++) {
      const candidate = activities[ids[index] ?? ''];
      if (candidate?.time !== time) return undefined;
      if (candidate.foreign_id === foreign_id) return candidate;
    }
    return undefined;
  }

  putActivity(feeds: string[], activity: Activity): Activity {
    const { state } = this;
    const duplicate = this.findDuplicate(state.feeds[feeds[0] ?? ''] ?? [], activity);
    if (duplicate) return duplicate;

    state.activities[activity.id] = activity;
    const affectedFeeds = new Set(feeds);
    for (const feed of affectedFeeds) {
      const ids = this.getOrCreateFeed(feed);
      if (this.isAddingMany) ids.push(activity.id);
      else ids.splice(getInsertionIndex(state, ids, activity.time), 0, activity.id);
    }
    for (const feed of feeds) {
      for (const follower of followersOf(state, feed)) affectedFeeds.add(follower);
    }
    if (this.listeners.size > 0) {
      this.notify(affectedFeeds, { new: [activityRecord(state, activity)] });
    }
    return activity;
  }

  /** Removes activities from one feed, or from all. Deletes those that are in no feed any more. */
  removeFromFeeds(ids: string[], onlyFeed?: string) {
    const { state } = this;
    const idsToRemove = new Set(ids);
    const removedByFeed = new Map<string, string[]>();
    for (const [feed, idsInFeed] of Object.entries(state.feeds)) {
      if (onlyFeed !== undefined && feed !== onlyFeed) continue;
      const removedIds = idsInFeed.filter((id) => idsToRemove.has(id));
      if (removedIds.length === 0) continue;
      state.feeds[feed] = idsInFeed.filter((id) => !idsToRemove.has(id));
      for (const affectedFeed of [feed, ...followersOf(state, feed)]) {
        removedByFeed.set(affectedFeed, [
          ...new Set([...(removedByFeed.get(affectedFeed) ?? []), ...removedIds]),
        ]);
      }
    }
    const records = new Map(ids.map((id) => [id, state.activities[id]]));

    const remainingIds =
      onlyFeed === undefined ? undefined : new Set(Object.values(state.feeds).flat());
    for (const [id, activity] of records) {
      if (!activity || remainingIds?.has(id)) continue;
      // References consist of a type, such as "SR:", and an id.
      const reaction =
        typeof activity.reaction === 'string' ? activity.reaction.slice(3) : undefined;
      const post =
        reaction !== undefined && typeof activity.object === 'string'
          ? activity.object.slice(3)
          : id;
      state.removed[id] = {
        time: activity.time,
        verb: activity.verb,
        post,
        ...(reaction !== undefined && { reaction }),
      };
      delete state.activities[id];
    }

    for (const [feed, deleted] of removedByFeed) {
      this.notify([feed], {
        deleted,
        deleted_foreign_ids: deleted.map((id) => {
          const activity = records.get(id);
          return [activity?.foreign_id ?? '', activity?.time ?? ''];
        }),
      });
    }
  }

  /** Deletes a post with all its comments and reactions. */
  removeActivity(id: string) {
    if (!this.state.activities[id]) throw new HttpError(404, `There is no activity ${id}`);
    this.removeFromFeeds([id, ...this.deleteReactionsOn(id)]);
  }

  /** Sets and removes fields of a post on behalf of its author. */
  changeOwnActivity(userId: string, changes: Json): Activity {
    if (!isData(changes)) throw new HttpError(400, 'A change must be an object');
    const { id, set = {}, unset = [] } = changes;
    const activity = this.state.activities[textOr(id, '')];
    if (!activity) throw new HttpError(404, 'There is no such activity');
    if (activity.actor !== `SU:${userId}` || typeof activity.reaction === 'string') {
      throw new HttpError(403, 'This is not your post');
    }
    if (!isData(set) || !Array.isArray(unset)) {
      throw new HttpError(400, '"set" must be an object and "unset" a list');
    }
    const removedFields = unset.filter((field) => typeof field === 'string');
    if ([...Object.keys(set), ...removedFields].some((field) => fixedFields.has(field))) {
      throw new HttpError(400, `These never change: ${[...fixedFields].join(', ')}`);
    }
    Object.assign(activity, set);
    for (const field of removedFields) delete activity[field];
    return activity;
  }

  follow(feed: string, target: string) {
    const followedFeeds = (this.state.follows[feed] ??= []);
    if (!followedFeeds.includes(target)) followedFeeds.push(target);
  }

  unfollow(feed: string, target: string) {
    const { follows } = this.state;
    follows[feed] = (follows[feed] ?? []).filter((other) => other !== target);
  }

  getReaction(id: string): Reaction {
    const reaction = this.state.reactions[id];
    if (!reaction) throw new HttpError(404, `There is no reaction ${id}`);
    return reaction;
  }

  putReaction(reaction: NewReaction): Reaction {
    const { state } = this;
    const { on, kind, by, data = {}, targetFeeds = [], id = randomUUID() } = reaction;
    if (state.reactions[id]) throw new HttpError(409, `The reaction ${id} exists`);
    const parent = 'reaction' in on ? this.getReaction(on.reaction) : undefined;
    const postId = parent?.activity_id ?? ('activity' in on ? on.activity : '');
    // The real service responds with these codes instead of status 404.
    if (!state.activities[postId]) throw new HttpError(400, `There is no activity ${postId}`, 13);
    let depth = 1;
    for (let ancestor = parent; ancestor; ancestor = state.reactions[ancestor.parent]) depth++;
    if (depth > maxReactionDepth)
      throw new HttpError(400, `Reactions are nested ${maxReactionDepth} deep at most`);

    const time = reaction.at ?? now();
    const newReaction: Reaction = {
      id,
      kind,
      activity_id: postId,
      parent: parent?.id ?? '',
      user_id: by,
      data,
      created_at: time,
      updated_at: time,
    };
    state.reactions[id] = newReaction;
    const idsByKind = (state.reactionsOn[parent?.id ?? postId] ??= withoutPrototype({}));
    (idsByKind[kind] ??= []).push(id);

    // Announces the reaction in feeds. `told_by` is the id of the activity that does so.
    if (targetFeeds.length > 0) {
      newReaction.told_by = this.putActivity(targetFeeds, {
        ...reaction.targetFeedsExtraData,
        id: randomUUID(),
        foreign_id: `reaction:${id}`,
        time,
        actor: `SU:${by}`,
        verb: kind,
        object: `SA:${postId}`,
        reaction: `SR:${id}`,
      }).id;
    }
    return newReaction;
  }

  changeReaction(id: string, data: JsonObject): Reaction {
    const reaction = this.getReaction(id);
    const copy = this.findCopyOnPost(reaction);
    for (const changed of copy ? [reaction, copy] : [reaction]) {
      changed.data = data;
      changed.updated_at = now();
    }
    return reaction;
  }

  removeReaction(id: string) {
    const reaction = this.getReaction(id);
    const copy = this.findCopyOnPost(reaction);
    this.removeFromFeeds([
      ...this.deleteWithChildren(reaction),
      ...(copy ? this.deleteWithChildren(copy) : []),
    ]);
  }

  /** Marks notification groups as seen or read. */
  mark(feed: string, mark: 'seen' | 'read', groupIds: string[] | 'all') {
    const marks = (this.state.marks[feed] ??= { seen: {}, read: {} })[mark];
    const markedGroups = groupsIn(this.state, feed).filter(
      (group) =>
        !(mark === 'seen' ? group.is_seen : group.is_read) &&
        (groupIds === 'all' || groupIds.includes(group.id)),
    );
    for (const group of markedGroups) marks[group.id] = group.updated_at;
    if (markedGroups.length > 0) {
      this.notify([feed], { [`mark_${mark}`]: markedGroups.map(({ id }) => id) });
    }
  }

  /**
   * Returns the second copy of a reply. Clients store each reply twice: on its comment and, as `comment_level2`, on the
   * post, whose reaction counts then include it.
   */
  private findCopyOnPost(reaction: Reaction): Reaction | undefined {
    if (reaction.kind !== 'comment' || reaction.parent === '') return undefined;
    const { reactions, reactionsOn } = this.state;
    const data = JSON.stringify(reaction.data);
    return reactionsOn[reaction.activity_id]?.comment_level2
      ?.map((id) => reactions[id])
      .find(
        (candidate) =>
          candidate?.user_id === reaction.user_id && JSON.stringify(candidate.data) === data,
      );
  }

  /** Deletes a reaction and the reactions to it. Returns the ids of the activities that announced them in feeds. */
  private deleteWithChildren(reaction: Reaction): string[] {
    const { state } = this;
    const siblings = state.reactionsOn[reaction.parent || reaction.activity_id];
    if (siblings) {
      siblings[reaction.kind] = (siblings[reaction.kind] ?? []).filter((id) => id !== reaction.id);
    }
    const copyActivityIds = (state.reactionsOn[reaction.id]?.comment ?? []).flatMap((id) => {
      const reply = state.reactions[id];
      const copy = reply && this.findCopyOnPost(reply);
      return copy ? this.deleteWithChildren(copy) : [];
    });
    delete state.reactions[reaction.id];
    state.removed[reaction.id] = { time: reaction.created_at };
    return [
      ...(reaction.told_by === undefined ? [] : [reaction.told_by]),
      ...copyActivityIds,
      ...this.deleteReactionsOn(reaction.id),
    ];
  }

  /**
   * Deletes the reactions to a post or reaction, except bookmarks: as in the real service, they outlive their posts, and
   * clients have to skip them. Returns the ids of the activities that announced the deleted reactions in feeds.
   */
  private deleteReactionsOn(id: string): string[] {
    const { reactions, reactionsOn } = this.state;
    const activityIds = Object.entries(reactionsOn[id] ?? {})
      .flatMap(([kind, ids]) => (kind.startsWith('bookmark') ? [] : ids))
      .flatMap((child) => {
        const reaction = reactions[child];
        return reaction ? this.deleteWithChildren(reaction) : [];
      });
    delete reactionsOn[id];
    return activityIds;
  }
}

export const textOr = (value: Json | undefined, fallback: string): string =>
  typeof value === 'string' ? value : fallback;
