import type { PermissionRole } from '../model';

// The records of the feed service as it sends them. They are never changed in place: a row is drawn again when its
// record is another one.

/** What everybody may know of an author's rights. */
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
  /** Missing for a member who is gone; `error` then says so. */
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

/** What a linked page says about itself. */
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
  /** The same pictures with their size, on newer posts. */
  imagesWithData?: FeedPicture[];
}

export interface FeedMention {
  id: string;
  name?: string;
  data?: { name?: string };
}

/** What a comment carries. A feeling has only its level. */
export interface FeedReactionData {
  /** The text as other apps of the service write it. */
  text?: string;
  /** The text. */
  object?: string;
  /** 1 on a post, 2 on a comment, 3 on a reply. */
  level?: number | '';
  /** The comment above the reply that a reaction of level 3 is about. */
  grandParent?: string;
  feedId?: string | null;
  feedName?: string | null;
  mentionedUsers?: FeedMention[];
  permissions?: ActivityPermissions | null;
  attachments?: FeedAttachments;
  [field: string]: unknown;
}

/** By kind: "comment", "love" ... */
export type ReactionCounts = Readonly<Record<string, number | undefined>>;
export type ReactionsByKind = Readonly<Record<string, readonly FeedReaction[] | undefined>>;
/** How further reactions of a kind are had: `next` is an address, empty when there are no more. */
export type ReactionPages = Readonly<
  Record<string, { next?: string; refreshing?: boolean } | undefined>
>;

/** A comment, a reply, a feeling or a bookmark. */
export interface FeedReaction {
  id: string;
  kind: string;
  activity_id: string;
  /** The reaction this one answers. Empty on a reaction to the post itself. */
  parent?: string | null;
  user_id: string;
  user?: FeedUser;
  data?: FeedReactionData;
  /** ISO 8601 without a zone: it is UTC. */
  created_at: string;
  updated_at?: string;
  children_counts?: ReactionCounts;
  own_children?: ReactionsByKind;
  latest_children?: ReactionsByKind;
}

/** One item of a feed. The service also puts things between the posts that have a `type` and maybe no id. */
export interface FeedItem {
  id?: string;
  type?: string;
  /** Who wrote it, if anybody did. */
  actor?: FeedUser;
}

/** A post, or what tells a feed of a reaction: then `object` is the post. */
export interface FeedActivity extends FeedItem {
  id: string;
  foreign_id?: string;
  verb: string;
  /** ISO 8601 without a zone: it is UTC. */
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
  /** The newest ones, newest first. */
  latest_reactions?: ReactionsByKind;
  latest_reactions_extra?: ReactionPages;
  oldest_reactions?: ReactionsByKind;
  oldest_reactions_extra?: ReactionPages;
}
