import type { FeedActivity, FeedReaction, FeedUser, FeedUserData } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { merged } from './merged';
import { kindHeld, withoutReaction, withReaction } from './reactions';

// What is known of every post, comment and reply, once for the whole app: its text, its counts, the member's own reactions,
// whether it is pinned, whether it is still there. Lists keep only which ones they show, and in which order.
//
// A new list has next to nothing to do:
// - What is read with `services/feeds/readFeed`, or for a `FlatFeed`, is taken in by itself. Records that come another way are
//   handed to `takeInPosts`.
// - A card draws what `useRecord` gives for the record that it was handed. `FeedActivityCard` and all rows of `FlatFeed` do.
// - `FlatFeed` and `NotificationFeed` drop what is deleted, and what members wrote who are blocked or hidden. Another list
//   draws what `useInSight` leaves of its rows.
// - What the member does goes through `toggleReaction` and the menus of `services/members/postMenu`, which tell it here.

type Update = (record: PostOrComment) => PostOrComment;

interface Known {
  record: PostOrComment;
  /** When it was asked for, or changed. */
  asOf: number;
}

/** More than can happen while a page is on its way. */
const MOST_EARLY = 100;

const known = new Map<string, Known>();
/** An answer may come by twice: from who read it, and from the list that asked. */
const taken = new WeakSet<PostOrComment>();
/** Posts, comments, replies and feelings. What was on its way when they went must not bring them back. */
const gone = new Set<string>();
/** Every reaction counts once, however often it is told. */
const counted = new Set<string>();
/** What was told of records that were still to come. */
let early: { id: string; at: number; update: Update }[] = [];
/** Goes up with every question and every change. */
let clock = 0;
/** When the session began. Answers to the member before hold what that member liked and kept. */
let began = 0;
const listeners = new Set<() => void>();

const tell = () => {
  for (const listener of [...listeners]) listener();
};

function set(id: string, record: PostOrComment, asOf: number): boolean {
  const isNew = known.get(id)?.record !== record;
  known.set(id, { record, asOf });
  return isNew;
}

function takeOne(record: PostOrComment, asOf: number): boolean {
  const { id } = record;
  if (gone.has(id) || taken.has(record)) return false;
  taken.add(record);
  const former = known.get(id);
  if (!former) {
    const missed = early.filter((told) => told.id === id && told.at > asOf);
    early = early.filter((told) => told.id !== id);
    return set(
      id,
      missed.reduce((current, { update }) => update(current), record),
      missed.at(-1)?.at ?? asOf,
    );
  }
  // What was asked for before the last change adds only what wasn't known at all.
  return asOf >= former.asOf
    ? set(id, merged(former.record, record), asOf)
    : set(id, { ...record, ...former.record } as PostOrComment, former.asOf);
}

function change(id: string, update: Update): void {
  const former = known.get(id);
  const at = ++clock;
  if (!former) {
    early = [...early, { id, at, update }].slice(-MOST_EARLY);
    return;
  }
  const next = update(former.record);
  if (next !== former.record && set(id, next, at)) tell();
}

/** An item of a feed as it may be read: a post, a comment, what tells of one, or something that has nothing to do with posts. */
type Readable = { id?: string; type?: string; object?: unknown; activities?: readonly Readable[] };

const isReference = (value: unknown): value is FeedActivity =>
  typeof value === 'object' && value !== null && 'verb' in value;

/** The posts and comments in it, with the replies that came along. */
function recordsIn(item: Readable): PostOrComment[] {
  if (item.activities) return item.activities.flatMap(recordsIn);
  if (isReference(item.object)) return [item.object];
  if (!item.id || item.type) return [];
  const record = item as PostOrComment;
  return isComment(record)
    ? [record, ...(record.latest_children?.comment ?? []).flatMap(recordsIn)]
    : [record];
}

/** To be called before posts or comments are asked for: what happens from then on is newer than the answer. */
export const timeOfAsking = (): number => ++clock;

/** Something happened to it while it was asked for: the answer may not know of that, nor is all of the answer taken over. */
export const hasChangedSince = (id: string, asked: number): boolean =>
  (known.get(id)?.asOf ?? 0) > asked;

/** Of a record that the realtime channel sends or the search finds: everything that happened to it came later. */
export const WHEN_WRITTEN = 0;

/** Takes in what a service answered. `asked` is what `timeOfAsking` gave. */
export function takeInPosts(items: readonly Readable[], asked = timeOfAsking()): void {
  if (asked !== WHEN_WRITTEN && asked < began) return;
  const changes = items.flatMap(recordsIn).map((record) => takeOne(record, asked));
  if (changes.includes(true)) tell();
}

/** The record as it is now. One that was never taken in is what it is. */
export const currentRecord = <Item extends { id?: string }>(item: Item): Item =>
  (known.get(item.id ?? '')?.record as Item | undefined) ?? item;

/** Somebody may be shown it. */
export const isKnown = (id: string): boolean => known.has(id);

export const isGone = (id: string | undefined): boolean => id !== undefined && gone.has(id);
/** Another number: something else is gone. */
export const countGone = (): number => gone.size;

/** Listens until the function it gives back is called. */
export function onPostsChanged(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Of a post: it was pinned, promoted ... */
export const changePost = (id: string, fields: Partial<FeedActivity>): void =>
  change(id, (post) => ({ ...post, ...fields }) as PostOrComment);

/** A post, comment or reply has another text. An edit changes nothing else. */
export const changeText = (id: string, text: FeedActivity['object']): void =>
  change(id, (record) =>
    isComment(record)
      ? { ...record, data: { ...record.data, object: text as string } }
      : { ...record, object: text },
  );

/** A member has another name or picture: it stands beside everything they wrote. */
export function changeAuthor(id: string, data: FeedUserData): void {
  const at = ++clock;
  const withData = (author: FeedUser) => ({ ...author, data: { ...author.data, ...data } });
  const changes = [...known].map(([key, { record }]) => {
    const author = isComment(record) ? record.user : record.actor;
    if (author?.id !== id) return false;
    const field = isComment(record) ? 'user' : 'actor';
    const next = merged<PostOrComment>(record, { ...record, [field]: withData(author) });
    return next !== record && set(key, next, at);
  });
  if (changes.includes(true)) tell();
}

/** Somebody reacted to a post, comment or reply, or commented: by the service's answer or the realtime channel. */
export function noteReaction(reaction: FeedReaction): void {
  const { id, activity_id, parent, user_id } = reaction;
  if (gone.has(id) || counted.has(id)) return;
  counted.add(id);
  if (reaction.kind === 'comment') takeInPosts([reaction], WHEN_WRITTEN);
  const isOwn = user_id === member().oauthId;
  change(parent || activity_id, (record) => withReaction(record, reaction, isOwn));
}

/** Where a reaction is counted, as far as that is known. */
function placeOf(id: string): { holder: string; kind: string } | undefined {
  const record = known.get(id)?.record;
  if (record) {
    return isComment(record)
      ? { holder: record.parent || record.activity_id, kind: record.kind }
      : undefined;
  }
  for (const [holder, { record: above }] of known) {
    const kind = kindHeld(above, id);
    if (kind) return { holder, kind };
  }
  return undefined;
}

/** A post, comment, reply or feeling was deleted. Answers whether it was known here. */
export function noteDeletion(id: string): boolean {
  if (gone.has(id)) return true;
  const isKnown = known.has(id);
  const place = placeOf(id);
  gone.add(id);
  known.delete(id);
  if (place) change(place.holder, (record) => withoutReaction(record, place.kind, id));
  tell();
  return isKnown || place !== undefined;
}

onSessionEnd(() => {
  known.clear();
  gone.clear();
  counted.clear();
  early = [];
  began = ++clock;
  tell();
});
