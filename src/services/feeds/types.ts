import type { FeedActivity, FeedItem } from 'quorvane-mendra-core';

export type {
  ActivityPermissions,
  FeedUserData,
  FeedUser,
  FeedPicture,
  OpenGraph,
  FeedAttachments,
  FeedMention,
  FeedReactionData,
  ReactionCounts,
  ReactionsByKind,
  ReactionPages,
  FeedReaction,
  FeedItem,
  FeedActivity,
} from 'quorvane-mendra-core';

/** Activities that are shown as one row, such as several reactions to a post. */
export interface ActivityGroup extends FeedItem {
  id: string;
  verb: string;
  /** Newest first. */
  activities: FeedActivity[];
  activity_count: number;
  actor_count: number;
  created_at: string;
  updated_at?: string;
  is_read?: boolean;
  is_seen?: boolean;
}

/** Request options for a page. */
export interface FeedOptions {
  limit?: number;
  offset?: number;
  id_lt?: string;
  id_lte?: string;
  id_gt?: string;
  id_gte?: string;
  ranking?: string;
  withRecentReactions?: boolean;
  withOwnReactions?: boolean;
  withReactionCounts?: boolean;
  withOwnChildren?: boolean;
  mark_seen?: boolean | string[];
  mark_read?: boolean | string[];
  [option: string]: unknown;
}

export interface FeedPage<Item extends FeedItem = FeedActivity> {
  results: Item[];
  /** URL of the next page, empty at the end. */
  next?: string;
  /** Only set for notifications, like `unread`. */
  unseen?: number;
  unread?: number;
}

/** Realtime event of a feed. */
export interface FeedEvent {
  new: FeedActivity[];
  deleted: string[];
  /** In the same order as `deleted`. */
  deleted_foreign_ids?: [foreignId: string, time: string][];
  feed?: string;
}
