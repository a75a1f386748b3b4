import type { ActivityPermissions } from '../../../stream';

// The display records of posts, comments and replies. Other programs rely on the fields and on their order.

/** The members between whom and the member there is a block. */
export interface BlockStatus {
  /** Who blocked the member. */
  blockedMe?: string[];
  /** Whom the member blocked. */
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
/** The ids of the member's own reactions, in spite of the name of the field that holds them. */
export type FeedOwnReactions = Record<(typeof ownReactionKinds)[number], string | null>;

interface FeedText extends FeedBadgeInfo {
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
  // Visitors' feeds come without these.
  loveUsers?: FeedLoveUser[] | null;
  ownReactionCounts?: FeedOwnReactions;
  userIsDeleted?: boolean;
  permissions?: ActivityPermissions | null;
}

type CommentType = 'comment' | 'blocked_comment';

export interface SecondLevelComment extends FeedText {
  id: string;
  type: CommentType;
  threadId: string;
  parentCommentId: string | undefined;
  level: number | '' | undefined;
}

export interface FeedComment extends FeedText {
  id: string;
  type: CommentType;
  hasPrevious: boolean;
  nextId: string | null;
  foreignId: string;
  threadId: string;
  level: number | '' | undefined;
  /** The reply shown with the comment, if any, and those that were loaded or written since. */
  responses: (SecondLevelComment | FeedComment)[];
  numResponses: number | undefined;
  numBlockedResponses?: number;
}

export interface FeedThread extends FeedText {
  id: string;
  type: 'activity' | 'blocked_activity';
  comments: FeedComment[];
  /** Comments and replies. */
  numComments: number | undefined;
  /** Comments alone. */
  totalResponses: number | undefined;
  wasPinnedLive: boolean | undefined;
  // Visitors' feeds come without these.
  roleName?: string;
  numBlockedResponses?: number;
  isPinned?: boolean;
  isPinnedLive?: boolean;
  isOwnPost?: boolean;
  isPromoted?: boolean;
  /** Of an open thread: whether newer comments stand above, and where the older ones begin. */
  hasPrevious?: boolean;
  nextId?: string | null;
}
