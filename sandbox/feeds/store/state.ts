import { randomBytes } from 'node:crypto';
import { withoutPrototype } from '../../world/withoutPrototype';

export type Json = string | number | boolean | null | Json[] | JsonObject;
export type JsonObject = { [key: string]: Json };

export interface FeedUser {
  id: string;
  created_at: string;
  updated_at: string;
  data: JsonObject;
}

/** An entry in feeds: a post, an article, or a notification about a reaction. */
export type Activity = JsonObject & {
  id: string;
  /** Id given by the client. */
  foreign_id: string;
  time: string;
  /** Reference to the author: "SU:" and the member's id. */
  actor: string;
  verb: string;
  object: Json;
};

export interface Reaction {
  id: string;
  kind: string;
  activity_id: string;
  /** Id of the reaction that this one replies to. Empty on a reaction to the post itself. */
  parent: string;
  user_id: string;
  data: JsonObject;
  created_at: string;
  updated_at: string;
  /** Id of the activity that was added to other feeds for this reaction, such as the author's notifications. */
  told_by?: string;
}

export interface CollectionEntry {
  id: string;
  collection: string;
  owner: string;
  data: JsonObject;
  created_at: string;
  updated_at: string;
}

/** Stored after an activity or reaction was deleted. The optional fields are set only for activities. */
interface Removed {
  time: string;
  verb?: string;
  /** Id of the post: the deleted activity itself, or the post that its reaction belonged to. */
  post?: string;
  /** Id of the reaction, if the activity announced one. */
  reaction?: string;
}

/**
 * Notification groups that were marked as seen or read. By group id: the group's `updated_at` at that moment. A newer
 * activity makes the group unseen and unread again.
 */
type Marks = Record<string, string>;

export interface FeedsState {
  secret: string;
  users: Record<string, FeedUser>;
  /** By "collection:id". */
  collections: Record<string, CollectionEntry>;
  activities: Record<string, Activity>;
  /** By feed, such as "notification:ann": the ids of the activities added to it, newest first. */
  feeds: Record<string, string[]>;
  /** By feed, such as "timeline:ann": the feeds that it follows. */
  follows: Record<string, string[]>;
  reactions: Record<string, Reaction>;
  /**
   * Ids of the reactions to an activity or reaction: by its id, then by kind, oldest first. When the last reaction of a kind
   * is deleted, the empty list stays, so that clients receive the count 0.
   */
  reactionsOn: Record<string, Record<string, string[]>>;
  /** By feed. */
  marks: Record<string, { seen: Marks; read: Marks }>;
  /** By the id of the deleted activity or reaction. */
  removed: Record<string, Removed>;
}

/**
 * Removes the prototypes of all maps, so that ids such as "constructor" aren't found in them. Needed again after copying the
 * feeds or reading them from a file.
 */
export function withoutFeedPrototypes(state: FeedsState): FeedsState {
  for (const map of [...Object.values(state), ...Object.values(state.reactionsOn)])
    if (typeof map === 'object') withoutPrototype(map);
  return state;
}

/** `secret` signs the feed tokens. A reset passes the existing one, so that signed-in members' tokens stay valid. */
export const emptyFeeds = (secret = randomBytes(32).toString('hex')): FeedsState =>
  withoutFeedPrototypes({
    secret,
    users: {},
    collections: {},
    activities: {},
    feeds: {},
    follows: {},
    reactions: {},
    reactionsOn: {},
    marks: {},
    removed: {},
  });

export const isData = (value: unknown): value is JsonObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
