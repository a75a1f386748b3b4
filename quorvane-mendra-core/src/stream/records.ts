import type { PermissionRole } from '../model';

// Records of the feed service. Never mutate them: the phone app only re-renders a list row if its record is a new object.

/** Public permissions of an author. */
export interface ActivityPermissions {
  canBeReported?: boolean;
  canOthersViewProfile?: boolean;
  roleName?: string;
  showAdminProfile?: true;
  role?: PermissionRole;
}

export interface FeedUserData {
  name?: string;
  profileImage?: string | null;
  permissions?: ActivityPermissions | null;
  disabled?: boolean;
  [property: string]: unknown;
}

export interface FeedUser {
  id: string;
  /** Missing for deleted members, who have an `error` instead. */
  data?: FeedUserData;
  created_at?: string;
  updated_at?: string;
  error?: string;
}

export interface FeedPicture {
  url: string;
  width?: number;
  height?: number;
}

/** Open Graph data of a linked page. */
export interface OpenGraph {
  url?: string;
  original_url?: string;
  title?: string;
  description?: string;
  site_name?: string;
  images?: { image?: string }[];
}

export interface FeedAttachments {
  og?: OpenGraph;
  images?: string[];
  /** The same images with their sizes. Missing in older posts. */
  imagesWithData?: FeedPicture[];
}

export interface FeedMention {
  id: string;
  name?: string;
  data?: { name?: string };
}

/** Content of a comment. Emoji reactions only have a `level`. */
export interface FeedReactionData {
  /** Text of the comment, in place of `object`, if another app wrote it. */
  text?: string;
  /** Text of the comment. */
  object?: string;
  /** 1 on a post, 2 on a comment, 3 on a reply. Empty if the level of the target is unknown. */
  level?: number | '';
  /** Only on level 3: id of the comment that the reply belongs to. */
  grandParent?: string;
  feedId?: string | null;
  feedName?: string | null;
  mentionedUsers?: FeedMention[];
  permissions?: ActivityPermissions | null;
  attachments?: FeedAttachments;
  [field: string]: unknown;
}

/** Counts by reaction kind, such as "comment" or "love". */
export type ReactionCounts = Readonly<Record<string, number | undefined>>;
export type ReactionsByKind = Readonly<Record<string, readonly FeedReaction[] | undefined>>;
/** Paging state by reaction kind. `next` is the URL of the next page, or empty on the last one. */
export type ReactionPages = Readonly<
  Record<string, { next?: string; refreshing?: boolean } | undefined>
>;

/** A comment, reply, emoji reaction or bookmark. */
export interface FeedReaction {
  id: string;
  kind: string;
  activity_id: string;
  /** Id of the parent comment or reply. Empty for reactions to the post itself. */
  parent?: string | null;
  user_id: string;
  user?: FeedUser;
  data?: FeedReactionData;
  /** ISO 8601 in UTC, without a time zone. */
  created_at: string;
  updated_at?: string;
  children_counts?: ReactionCounts;
  own_children?: ReactionsByKind;
  latest_children?: ReactionsByKind;
}

/** Item of a feed. Apart from posts, there are ads, cards and carousels, which have a `type` but not always an id. */
export interface FeedItem {
  id?: string;
  type?: string;
  /** Author, if a member wrote the item. */
  actor?: FeedUser;
}

/** A post, whose `object` is its text, or an activity that announces a reaction, whose `object` is the post. */
export interface FeedActivity extends FeedItem {
  id: string;
  foreign_id?: string;
  verb: string;
  /** ISO 8601 in UTC, without a time zone. */
  time: string;
  object?: string | FeedActivity;
  reaction?: FeedReaction;

  feedId?: string;
  feedName?: string;
  level?: number | '';
  attachments?: FeedAttachments;
  mentionedUsers?: FeedMention[];
  permissions?: ActivityPermissions | null;
  is_moderator_post?: boolean;
  is_pinned?: boolean;
  is_pinned_live?: boolean;
  was_pinned_live?: boolean;
  tagged_for_email_digest?: boolean;

  reaction_counts?: ReactionCounts;
  own_reactions?: ReactionsByKind;
  /** Only the most recent ones, newest first. */
  latest_reactions?: ReactionsByKind;
  latest_reactions_extra?: ReactionPages;
  oldest_reactions?: ReactionsByKind;
  oldest_reactions_extra?: ReactionPages;
}
