import type { ActivityPermissions } from '../../../stream';

// Posts, comments and replies as web front ends display them. Don't rename or reorder the fields: the programs that read
// these records aren't in this repository, and they see the order, for example in `Object.keys` and in JSON.

/** Ids of members who can't see each other's posts because one of them blocked the other. */
export interface BlockStatus {
  /** Members who blocked the signed-in member. */
  blockedMe?: string[];
  /** Members whom the signed-in member blocked. */
  blockedByMe?: string[];
}

export interface FeedBadgeInfo {
  badgeColor: string | null;
  showBadge: boolean;
  badgeText: string | null;
}

export interface FeedLoveUser extends FeedBadgeInfo {
  userId: string;
  username: string | undefined;
  profileImageUrl: unknown;
}

export interface StreamMention {
  userId: string;
  username: string | undefined;
}

export interface FeedImage {
  url: string | undefined;
  width: number | undefined;
  height: number | undefined;
}

export interface OpenGraphVideo {
  url: string | undefined;
  width: number | undefined;
  height: number | undefined;
}

export interface FeedOpenGraphData {
  description: string | undefined;
  duration: unknown;
  images: FeedImage[];
  originalUrl: string | undefined;
  siteName: string | undefined;
  title: string | undefined;
  type: string | undefined;
  url: string | undefined;
  videos: OpenGraphVideo[];
}

export interface FeedReactionCounts {
  love: number;
  strong: number;
  smile: number;
}

export const ownReactionKinds = [
  'bookmarkArticle',
  'bookmarkComment',
  'bookmarkPost',
  'love',
  'smile',
  'strong',
] as const;
/** Ids of the signed-in member's own reactions, although the field that contains them is called `ownReactionCounts`. */
export type FeedOwnReactions = Record<(typeof ownReactionKinds)[number], string | null>;

interface BaseFeedItem extends FeedBadgeInfo {
  username: string | undefined;
  userId: string | undefined;
  profileImageUrl: string | undefined;
  groupId: string | undefined;
  groupName: string | undefined;
  rawTimestamp: string | undefined;
  formattedTimestamp: string;
  content: string | undefined;
  mentions: StreamMention[];
  images: FeedImage[];
  openGraphData: FeedOpenGraphData | null;
  reactionCounts: FeedReactionCounts;
  // The following fields are missing in visitors' feeds.
  loveUsers?: FeedLoveUser[] | null;
  ownReactionCounts?: FeedOwnReactions;
  userIsDeleted?: boolean;
  permissions?: ActivityPermissions | null;
}

type CommentType = 'comment' | 'blocked_comment';

export interface SecondLevelComment extends BaseFeedItem {
  id: string;
  type: CommentType;
  threadId: string;
  parentCommentId: string | undefined;
  level: number | '' | undefined;
}

export interface FeedComment extends BaseFeedItem {
  id: string;
  type: CommentType;
  /** Whether there are newer replies than `responses`. */
  hasPrevious: boolean;
  /** Cursor for older replies. */
  nextId: string | null;
  foreignId: string;
  threadId: string;
  level: number | '' | undefined;
  /** The reply that is shown with the comment, and replies that were loaded or written later. */
  responses: (SecondLevelComment | FeedComment)[];
  numResponses: number | undefined;
  numBlockedResponses?: number;
}

export interface FeedThread extends BaseFeedItem {
  id: string;
  type: 'activity' | 'blocked_activity';
  comments: FeedComment[];
  /** Number of comments and replies. */
  numComments: number | undefined;
  /** Number of comments, without replies. */
  totalResponses: number | undefined;
  wasPinnedLive: boolean | undefined;
  // The following fields are missing in visitors' feeds.
  roleName?: string;
  numBlockedResponses?: number;
  isPinned?: boolean;
  isPinnedLive?: boolean;
  isOwnPost?: boolean;
  /** Whether the post is in the e-mail digest. */
  isPromoted?: boolean;
  /** Only in opened threads: whether there are newer comments, and the cursor for older ones. */
  hasPrevious?: boolean;
  nextId?: string | null;
}
