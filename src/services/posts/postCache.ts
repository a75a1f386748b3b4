import type { FeedActivity, FeedReaction, FeedUser, FeedUserData } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { mergeRecords } from './mergeRecords';
import { findReactionKind, withoutReaction, withReaction } from './reactions';

// Cache of all posts, comments and replies: their text and counts, the member's own reactions, and whether they are pinned or
// deleted. Lists only store which posts they show, and in which order.
//
// To add a new list:
// - Load its pages with `services/feeds/readFeed` or a `FlatFeed`, which also fill the cache. Add records from other sources with
//   `cachePosts`.
// - Render the cached version of each record, which `useRecord` returns. `FeedActivityCard` and all rows of `FlatFeed` do that.
// - Filter out deleted posts, and those by blocked or hidden members, with `useVisibleItems`. `FlatFeed` and `NotificationFeed` do that.
// - Change posts with `toggleReaction` and the menus of `services/members/postMenu`, which update the cache.

type Update = (record: PostOrComment) => PostOrComment;

interface CachedRecord {
  record: PostOrComment;
  /** Time of the last change, or of the request that returned the record. See `clock`. */
  updatedAt: number;
}

/** Maximum number of `earlyUpdates`. No request takes long enough for more changes. */
const MAX_EARLY_UPDATES = 100;

const cache = new Map<string, CachedRecord>();
/** Records that were already added. Both the function that fetches a page and its caller may add them: the second call is ignored. */
const addedRecords = new WeakSet<PostOrComment>();
/** Ids of deleted posts, comments, replies and likes. Responses that were pending may still contain them. */
const deletedIds = new Set<string>();
/** Ids of the reactions that were counted. The same reaction may arrive several times. */
const countedIds = new Set<string>();
/**
 * Changes of records that aren't cached yet, for example because the response with the record is pending. They are applied when
 * the record is added. `at` is a time of `clock`.
 */
let earlyUpdates: { id: string; at: number; update: Update }[] = [];
/** Logical clock, incremented by every request and every change. */
let clock = 0;
/** Clock time when the session began. Responses to earlier requests contain the previous member's own reactions. */
let sessionStart = 0;
const listeners = new Set<() => void>();

const notifyListeners = () => {
  for (const listener of [...listeners]) listener();
};

/** Returns whether the record has changed. */
function setRecord(id: string, record: PostOrComment, updatedAt: number): boolean {
  const hasChanged = cache.get(id)?.record !== record;
  cache.set(id, { record, updatedAt });
  return hasChanged;
}

/** Adds a record from a response. Returns whether the cache has changed. */
function addRecord(record: PostOrComment, requestedAt: number): boolean {
  const { id } = record;
  if (deletedIds.has(id) || addedRecords.has(record)) return false;
  addedRecords.add(record);
  const cached = cache.get(id);
  if (!cached) {
    const missedUpdates = earlyUpdates.filter((entry) => entry.id === id && entry.at > requestedAt);
    earlyUpdates = earlyUpdates.filter((entry) => entry.id !== id);
    return setRecord(
      id,
      missedUpdates.reduce((current, { update }) => update(current), record),
      missedUpdates.at(-1)?.at ?? requestedAt,
    );
  }
  // A response that was requested before the last change only adds missing fields.
  return requestedAt >= cached.updatedAt
    ? setRecord(id, mergeRecords(cached.record, record), requestedAt)
    : setRecord(id, { ...record, ...cached.record } as PostOrComment, cached.updatedAt);
}

function updateRecord(id: string, update: Update): void {
  const cached = cache.get(id);
  const at = ++clock;
  if (!cached) {
    earlyUpdates = [...earlyUpdates, { id, at, update }].slice(-MAX_EARLY_UPDATES);
    return;
  }
  const updatedRecord = update(cached.record);
  if (updatedRecord !== cached.record && setRecord(id, updatedRecord, at)) notifyListeners();
}

/** Any item of a feed: a post, a comment, an activity about one of them, or something else, such as an ad. */
type AnyFeedItem = {
  id?: string;
  type?: string;
  object?: unknown;
  activities?: readonly AnyFeedItem[];
};

const isActivity = (value: unknown): value is FeedActivity =>
  typeof value === 'object' && value !== null && 'verb' in value;

/** Returns the posts and comments in an item, including the replies to comments. */
function getRecords(item: AnyFeedItem): PostOrComment[] {
  if (item.activities) return item.activities.flatMap(getRecords);
  if (isActivity(item.object)) return [item.object]; // a notification about this post
  if (!item.id || item.type) return []; // not a post or comment, for example an ad
  const record = item as PostOrComment;
  return isComment(record)
    ? [record, ...(record.latest_children?.comment ?? []).flatMap(getRecords)]
    : [record];
}

/** Must be called before requesting posts or comments. Changes from then on are newer than the response. */
export const timestampRequest = (): number => ++clock;

/** Whether a record changed after the request. Then the response may be outdated, and only adds missing fields to the cache. */
export const hasChangedSince = (id: string, requestedAt: number): boolean =>
  (cache.get(id)?.updatedAt ?? 0) > requestedAt;

/** Request time for records from realtime events and search results, which may be outdated: all cached changes count as newer. */
export const OLDEST_TIMESTAMP = 0;

/** Adds records to the cache. `requestedAt` is the result of `timestampRequest` from before the request. */
export function cachePosts(items: readonly AnyFeedItem[], requestedAt = timestampRequest()): void {
  if (requestedAt !== OLDEST_TIMESTAMP && requestedAt < sessionStart) return; // a response for the previous member
  const changes = items.flatMap(getRecords).map((record) => addRecord(record, requestedAt));
  if (changes.includes(true)) notifyListeners();
}

/** Returns the cached version of a record, or the record itself if it isn't cached. */
export const getCurrentRecord = <Item extends { id?: string }>(item: Item): Item =>
  (cache.get(item.id ?? '')?.record as Item | undefined) ?? item;

/** Whether the record is cached, so that a list may be showing it. */
export const isCached = (id: string): boolean => cache.has(id);

export const isDeleted = (id: string | undefined): boolean =>
  id !== undefined && deletedIds.has(id);
/** Changes with every deletion. Lists compare it to notice when they have to re-render. */
export const countDeleted = (): number => deletedIds.size;

/** Calls the listener whenever the cache changes. Returns a cleanup function. */
export function onPostsChanged(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Changes fields of a post, for example when it is pinned. */
export const changePost = (id: string, fields: Partial<FeedActivity>): void =>
  updateRecord(id, (post) => ({ ...post, ...fields }) as PostOrComment);

/** Changes the text of a post, comment or reply. */
export const changeText = (id: string, text: FeedActivity['object']): void =>
  updateRecord(id, (record) =>
    isComment(record)
      ? { ...record, data: { ...record.data, object: text as string } }
      : { ...record, object: text },
  );

/** Changes the author's name and photo on everything that they wrote. */
export function changeAuthor(id: string, data: FeedUserData): void {
  const at = ++clock;
  const withData = (author: FeedUser) => ({ ...author, data: { ...author.data, ...data } });
  const changes = [...cache].map(([key, { record }]) => {
    const author = isComment(record) ? record.user : record.actor;
    if (author?.id !== id) return false;
    const field = isComment(record) ? 'user' : 'actor';
    const updatedRecord = mergeRecords<PostOrComment>(record, {
      ...record,
      [field]: withData(author),
    });
    return updatedRecord !== record && setRecord(key, updatedRecord, at);
  });
  if (changes.includes(true)) notifyListeners();
}

/** Adds a reaction, comment or reply to the cache, from a response or a realtime event. */
export function applyReaction(reaction: FeedReaction): void {
  const { id, activity_id, parent, user_id } = reaction;
  if (deletedIds.has(id) || countedIds.has(id)) return;
  countedIds.add(id);
  if (reaction.kind === 'comment') cachePosts([reaction], OLDEST_TIMESTAMP);
  const isOwn = user_id === member().oauthId;
  updateRecord(parent || activity_id, (record) => withReaction(record, reaction, isOwn));
}

/**
 * Finds the post or comment that a reaction, comment or reply belongs to. Returns the parent's id, and the kind of the reaction.
 * Undefined for posts and unknown ids.
 */
function findParent(id: string): { parentId: string; kind: string } | undefined {
  const record = cache.get(id)?.record;
  if (record) {
    return isComment(record)
      ? { parentId: record.parent || record.activity_id, kind: record.kind }
      : undefined;
  }
  for (const [parentId, { record: parent }] of cache) {
    const kind = findReactionKind(parent, id);
    if (kind) return { parentId, kind };
  }
  return undefined;
}

/** Removes a post, comment, reply or like from the cache and from all lists. Returns false if it wasn't known. */
export function applyDeletion(id: string): boolean {
  if (deletedIds.has(id)) return true;
  const wasCached = cache.has(id);
  const parent = findParent(id);
  deletedIds.add(id);
  cache.delete(id);
  if (parent) updateRecord(parent.parentId, (record) => withoutReaction(record, parent.kind, id));
  notifyListeners();
  return wasCached || parent !== undefined;
}

onSessionEnd(() => {
  cache.clear();
  deletedIds.clear();
  countedIds.clear();
  earlyUpdates = [];
  sessionStart = ++clock;
  notifyListeners();
});
