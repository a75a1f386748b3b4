import { randomBytes } from 'node:crypto';
import { bare } from '../../world/bare';

export type Json = string | number | boolean | null | Json[] | Data;
export type Data = { [key: string]: Json };

export interface FeedUser {
  id: string;
  created_at: string;
  updated_at: string;
  data: Data;
}

/** As it was written: the actor is a reference ("SU:" and the member's id). */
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
  /** The reaction this one answers; empty on a reaction to the post itself. */
  parent: string;
  user_id: string;
  data: Data;
  created_at: string;
  updated_at: string;
  /** The activity that tells the target feeds of this reaction. */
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

/** What is left of a deleted activity or reaction: its place in time, and for an activity what it was about. */
interface Removed {
  time: string;
  verb?: string;
  post?: string;
  reaction?: string;
}

/** By the id of an aggregated group: the time of the newest activity that was in it when it was marked. */
type Marks = Record<string, string>;

export interface FeedsState {
  secret: string;
  users: Record<string, FeedUser>;
  /** By "collection:id". */
  collections: Record<string, CollectionEntry>;
  activities: Record<string, Activity>;
  /** By "group:id": the ids of what was put there, newest first. */
  feeds: Record<string, string[]>;
  /** By the following feed. */
  follows: Record<string, string[]>;
  reactions: Record<string, Reaction>;
  /** By the id of an activity or a reaction, then by kind, oldest first. A kind stays when its last one is gone. */
  reactionsOn: Record<string, Record<string, string[]>>;
  marks: Record<string, { seen: Marks; read: Marks }>;
  removed: Record<string, Removed>;
}

/** To be called with feeds that were copied or read from a file. */
export function bareFeeds(state: FeedsState): FeedsState {
  for (const map of [...Object.values(state), ...Object.values(state.reactionsOn)])
    if (typeof map === 'object') bare(map);
  return state;
}

/** Give the former secret to keep the members' tokens good when everything else starts over. */
export const emptyFeeds = (secret = randomBytes(32).toString('hex')): FeedsState =>
  bareFeeds({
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
