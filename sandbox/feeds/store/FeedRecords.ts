import { randomUUID } from 'node:crypto';
import { groupsIn } from './aggregate';
import { teamFields } from './ownWords';
import { followersOf, newestFirst, placeOf } from './contents';
import { activityRecord } from './enrich';
import { Refusal } from '../../service/refusal';
import { bare } from '../../world/bare';
import { isData } from './state';
import type { Activity, Data, FeedsState, FeedUser, Json, Reaction } from './state';
import { now } from './time';

/** What the realtime channel tells those who look at a feed. */
interface FeedChange {
  feed: string;
  new: Data[];
  deleted: string[];
  deleted_foreign_ids: [foreignId: string, time: string][];
  mark_seen?: string[];
  mark_read?: string[];
}

interface NewReaction {
  id?: string;
  kind: string;
  by: string;
  /** The post, or the reaction that is answered. */
  on: { activity: string } | { reaction: string };
  data?: Data;
  targetFeeds?: string[];
  targetFeedsExtraData?: Data;
  at?: string;
}

const deepest = 3;
const fixedFields = new Set([
  ...['id', 'actor', 'verb', 'foreign_id', 'time', 'to', 'reaction', '__proto__'],
  ...teamFields,
  'permissions',
]);

/** The records of the feeds and the rules that keep them together. Every change is announced. */
export class FeedRecords {
  private readonly listeners = new Set<(change: FeedChange) => void>();
  private isFilling = false;

  /** The state is asked for each time: it may be replaced as a whole. */
  constructor(private readonly current: () => FeedsState) {}

  get state(): FeedsState {
    return this.current();
  }

  onChange(listener: (change: FeedChange) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  protected announce(feeds: Iterable<string>, change: Partial<FeedChange>) {
    for (const feed of feeds) {
      for (const listener of this.listeners) {
        listener({ feed, new: [], deleted: [], deleted_foreign_ids: [], ...change });
      }
    }
  }

  /** Home timelines follow every group, so a new member's follows those there are and a new group gets all of them. */
  private openFeed(feed: string): string[] {
    const { feeds, follows } = this.state;
    const known = feeds[feed];
    if (known) return known;
    if (feed.startsWith('group:')) {
      for (const follower of Object.keys(follows)) {
        if (follower.startsWith('timeline:')) this.follow(follower, feed);
      }
    }
    return (feeds[feed] = []);
  }

  openGroup(groupId: string) {
    this.openFeed(`group:${groupId}`);
  }

  putUser(id: string, data: Data): FeedUser {
    const { users, feeds, follows } = this.state;
    const time = now();
    follows[`timeline:${id}`] ??= Object.keys(feeds).filter((feed) => feed.startsWith('group:'));
    return (users[id] = { id, created_at: users[id]?.created_at ?? time, updated_at: time, data });
  }

  /** For very many activities at once: the feeds are put in order at the end. */
  fill(write: () => void) {
    const { feeds } = this.state;
    const before = new Map(Object.entries(feeds).map(([feed, ids]) => [feed, ids.length]));
    this.isFilling = true;
    write();
    this.isFilling = false;
    for (const [feed, ids] of Object.entries(feeds)) {
      if (ids.length === before.get(feed)) continue;
      feeds[feed] = newestFirst(this.state, ids.toReversed());
    }
  }

  /** An activity that is sent again because its answer was lost has the same time and foreign id. */
  private sentBefore(ids: string[], { time, foreign_id }: Activity): Activity | undefined {
    const { activities } = this.state;
    if (foreign_id === '' || this.isFilling) return undefined;
    for (let place = placeOf(this.state, ids, time); place < ids.length; place++) {
      const other = activities[ids[place] ?? ''];
      if (other?.time !== time) return undefined;
      if (other.foreign_id === foreign_id) return other;
    }
    return undefined;
  }

  putActivity(feeds: string[], activity: Activity): Activity {
    const { state } = this;
    const same = this.sentBefore(state.feeds[feeds[0] ?? ''] ?? [], activity);
    if (same) return same;

    state.activities[activity.id] = activity;
    const reached = new Set(feeds);
    for (const feed of reached) {
      const ids = this.openFeed(feed);
      if (this.isFilling) ids.push(activity.id);
      else ids.splice(placeOf(state, ids, activity.time), 0, activity.id);
    }
    for (const feed of feeds) {
      for (const follower of followersOf(state, feed)) reached.add(follower);
    }
    if (this.listeners.size > 0) {
      this.announce(reached, { new: [activityRecord(state, activity)] });
    }
    return activity;
  }

  /** Takes activities out of one feed, or out of all. One that stands nowhere any more is gone. */
  takeOut(ids: string[], only?: string) {
    const { state } = this;
    const wanted = new Set(ids);
    const missed = new Map<string, string[]>();
    for (const [feed, listed] of Object.entries(state.feeds)) {
      if (only !== undefined && feed !== only) continue;
      const found = listed.filter((id) => wanted.has(id));
      if (found.length === 0) continue;
      state.feeds[feed] = listed.filter((id) => !wanted.has(id));
      for (const reached of [feed, ...followersOf(state, feed)]) {
        missed.set(reached, [...new Set([...(missed.get(reached) ?? []), ...found])]);
      }
    }
    const records = new Map(ids.map((id) => [id, state.activities[id]]));

    const listed = only === undefined ? undefined : new Set(Object.values(state.feeds).flat());
    for (const [id, activity] of records) {
      if (!activity || listed?.has(id)) continue;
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

    for (const [feed, deleted] of missed) {
      this.announce([feed], {
        deleted,
        deleted_foreign_ids: deleted.map((id) => {
          const activity = records.get(id);
          return [activity?.foreign_id ?? '', activity?.time ?? ''];
        }),
      });
    }
  }

  /** A post goes with all that was said about it. */
  removeActivity(id: string) {
    if (!this.state.activities[id]) throw new Refusal(404, `There is no activity ${id}`);
    this.takeOut([id, ...this.forgetReactionsOn(id)]);
  }

  /** Sets and removes fields of a post on behalf of its author. */
  changeOwnActivity(userId: string, change: Json): Activity {
    if (!isData(change)) throw new Refusal(400, 'A change must be an object');
    const { id, set = {}, unset = [] } = change;
    const activity = this.state.activities[textOr(id, '')];
    if (!activity) throw new Refusal(404, 'There is no such activity');
    if (activity.actor !== `SU:${userId}` || typeof activity.reaction === 'string') {
      throw new Refusal(403, 'This is not your post');
    }
    if (!isData(set) || !Array.isArray(unset)) {
      throw new Refusal(400, '"set" must be an object and "unset" a list');
    }
    const gone = unset.filter((field) => typeof field === 'string');
    if ([...Object.keys(set), ...gone].some((field) => fixedFields.has(field))) {
      throw new Refusal(400, `These never change: ${[...fixedFields].join(', ')}`);
    }
    Object.assign(activity, set);
    for (const field of gone) delete activity[field];
    return activity;
  }

  follow(feed: string, target: string) {
    const followed = (this.state.follows[feed] ??= []);
    if (!followed.includes(target)) followed.push(target);
  }

  unfollow(feed: string, target: string) {
    const { follows } = this.state;
    follows[feed] = (follows[feed] ?? []).filter((other) => other !== target);
  }

  getReaction(id: string): Reaction {
    const reaction = this.state.reactions[id];
    if (!reaction) throw new Refusal(404, `There is no reaction ${id}`);
    return reaction;
  }

  putReaction(reaction: NewReaction): Reaction {
    const { state } = this;
    const { on, kind, by, data = {}, targetFeeds = [], id = randomUUID() } = reaction;
    if (state.reactions[id]) throw new Refusal(409, `The reaction ${id} exists`);
    const parent = 'reaction' in on ? this.getReaction(on.reaction) : undefined;
    const postId = parent?.activity_id ?? ('activity' in on ? on.activity : '');
    if (!state.activities[postId]) throw new Refusal(404, `There is no activity ${postId}`);
    let depth = 1;
    for (let above = parent; above; above = state.reactions[above.parent]) depth++;
    if (depth > deepest) throw new Refusal(400, `Reactions are nested ${deepest} deep at most`);

    const time = reaction.at ?? now();
    const stored: Reaction = {
      id,
      kind,
      activity_id: postId,
      parent: parent?.id ?? '',
      user_id: by,
      data,
      created_at: time,
      updated_at: time,
    };
    state.reactions[id] = stored;
    const kinds = (state.reactionsOn[parent?.id ?? postId] ??= bare({}));
    (kinds[kind] ??= []).push(id);

    if (targetFeeds.length > 0) {
      stored.told_by = this.putActivity(targetFeeds, {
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
    return stored;
  }

  changeReaction(id: string, data: Data): Reaction {
    const reaction = this.getReaction(id);
    const mirror = this.mirrorOf(reaction);
    for (const changed of mirror ? [reaction, mirror] : [reaction]) {
      changed.data = data;
      changed.updated_at = now();
    }
    return reaction;
  }

  removeReaction(id: string) {
    const reaction = this.getReaction(id);
    const mirror = this.mirrorOf(reaction);
    this.takeOut([
      ...this.forgetReaction(reaction),
      ...(mirror ? this.forgetReaction(mirror) : []),
    ]);
  }

  mark(feed: string, what: 'seen' | 'read', groupIds: string[] | 'all') {
    const marks = (this.state.marks[feed] ??= { seen: {}, read: {} })[what];
    const marked = groupsIn(this.state, feed).filter(
      (group) =>
        !(what === 'seen' ? group.is_seen : group.is_read) &&
        (groupIds === 'all' || groupIds.includes(group.id)),
    );
    for (const group of marked) marks[group.id] = group.updated_at;
    if (marked.length > 0) {
      this.announce([feed], { [`mark_${what}`]: marked.map(({ id }) => id) });
    }
  }

  /** An answer to a comment is also counted on the post, as a reaction of its own with the same data. */
  private mirrorOf(reaction: Reaction): Reaction | undefined {
    if (reaction.kind !== 'comment' || reaction.parent === '') return undefined;
    const { reactions, reactionsOn } = this.state;
    const data = JSON.stringify(reaction.data);
    return reactionsOn[reaction.activity_id]?.comment_level2
      ?.map((id) => reactions[id])
      .find((other) => other?.user_id === reaction.user_id && JSON.stringify(other.data) === data);
  }

  /** Answers the activities that told of the reaction and of those under it. */
  private forgetReaction(reaction: Reaction): string[] {
    const { state } = this;
    const siblings = state.reactionsOn[reaction.parent || reaction.activity_id];
    if (siblings) {
      siblings[reaction.kind] = (siblings[reaction.kind] ?? []).filter((id) => id !== reaction.id);
    }
    const mirrors = (state.reactionsOn[reaction.id]?.comment ?? []).flatMap((id) => {
      const answer = state.reactions[id];
      const mirror = answer && this.mirrorOf(answer);
      return mirror ? this.forgetReaction(mirror) : [];
    });
    delete state.reactions[reaction.id];
    state.removed[reaction.id] = { time: reaction.created_at };
    return [
      ...(reaction.told_by === undefined ? [] : [reaction.told_by]),
      ...mirrors,
      ...this.forgetReactionsOn(reaction.id),
    ];
  }

  /** But for the members' bookmarks: they stay, and lead nowhere. */
  private forgetReactionsOn(id: string): string[] {
    const { reactions, reactionsOn } = this.state;
    const told = Object.entries(reactionsOn[id] ?? {})
      .flatMap(([kind, ids]) => (kind.startsWith('bookmark') ? [] : ids))
      .flatMap((child) => {
        const reaction = reactions[child];
        return reaction ? this.forgetReaction(reaction) : [];
      });
    delete reactionsOn[id];
    return told;
  }
}

export const textOr = (value: Json | undefined, otherwise: string): string =>
  typeof value === 'string' ? value : otherwise;
