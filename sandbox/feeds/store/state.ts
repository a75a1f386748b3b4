import { randomBytes } from 'node:crypto';
import { withoutPrototype } from '../../world/withoutPrototype';

export type Json = string | number | boolean | null | Json[] | Data;
export type Data = { [key: string]: Json };

export interface FeedUser {
  id: string;
  created_at: string;
  updated_at: string;
  data: Data;
}

/** As stored: the actor is a reference, "SU:" followed by the member's id. */
export type Activity = Data & {
  id: string;
  foreign_id: string;
  time: string;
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
  data: Data;
  created_at: string;
  updated_at: string;
  /** Id of the activity that shows this reaction in its target feeds. */
  told_by?: string;
}

export interface CollectionEntry {
  id: string;
  collection: string;
  owner: string;
  data: Data;
  created_at: string;
  updated_at: string;
}

/** Remains of a deleted activity or reaction. Activities also keep what they were about. */
interface Removed {
  time: string;
  verb?: string;
  post?: string;
  reaction?: string;
}

/** By group id: the time of the newest activity in a notification group when it was marked. */
type Marks = Record<string, string>;

export interface FeedsState {
  secret: string;
  users: Record<string, FeedUser>;
  /** By "collection:id". */
  collections: Record<string, CollectionEntry>;
  activities: Record<string, Activity>;
  /** By "group:id": the ids of the activities added to the feed, newest first. */
  feeds: Record<string, string[]>;
  /** By the feed that follows the others. */
  follows: Record<string, string[]>;
  reactions: Record<string, Reaction>;
  /** By the id of an activity or reaction, then by kind, oldest first. Empty kinds remain. */
  reactionsOn: Record<string, Record<string, string[]>>;
  marks: Record<string, { seen: Marks; read: Marks }>;
  removed: Record<string, Removed>;
}

/** Removes the prototypes of all maps. Needed for feeds that were copied or read from a file. */
export function withoutFeedPrototypes(state: FeedsState): FeedsState {
  for (const map of [...Object.values(state), ...Object.values(state.reactionsOn)])
    if (typeof map === 'object') withoutPrototype(map);
  return state;
}

/** Pass the previous secret to keep the members' tokens valid after a reset. */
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

export const isData = (value: unknown): value is Data =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
