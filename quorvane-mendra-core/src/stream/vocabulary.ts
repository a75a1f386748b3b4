// The names that the feed service and the back end know. They are stored with posts and reactions: never change a value.

/** What an item of a feed is. The service puts ads, cards and carousels between the posts. */
export const ActivityType = {
  AD_LEADERBOARD: 'ad_300x50',
  AD_MEDIUM_RECT: 'ad_300x250',
  ACTIVITY: 'activity',
  CARD: 'card',
  CURATED_ARTICLES: 'curated_articles',
  DOWNLOAD_CARD: 'download_card',
  EMAIL_CAPTURE: 'email_capture',
  MEMBER_CAROUSEL: 'recommended_members_carousel',
  NONE: 'None',
  SIGNUP_CARD: 'signup_card',
  VIDEO: 'video_component',
  DISCOVER_CONTENT: 'discover_content_carousel',
  DISCOVER_CONTENT_CATEGORY: 'discover_content_category',
  USER_TESTIMONIAL_CAROUSEL: 'quote_carousel',
  /** A post between whose author and the member there is a block. */
  BLOCKED_ACTIVITY: 'blocked_activity',
} as const;
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType];

export const ReactionType = {
  COMMENT: 'comment',
  BLOCKED_COMMENT: 'blocked_comment',
} as const;
export type ReactionType = (typeof ReactionType)[keyof typeof ReactionType];

/** Content that isn't a post: the first part of "kind:id". */
export const StreamEntity = {
  ARTICLE: 'article',
  ARTICLE_CATEGORY: 'discover-category',
  ARTICLE_SOURCE: 'discover-source',
  CARD: 'card',
  PODCAST: 'podcast',
} as const;
export type StreamEntity = (typeof StreamEntity)[keyof typeof StreamEntity];

export const StreamPinType = {
  REGULAR: 'regular',
  LIVE: 'live',
} as const;
export type StreamPinType = (typeof StreamPinType)[keyof typeof StreamPinType];

/** Groups of feeds and fixed ids in them. A feed is named "group:id". */
export const StreamFeeds = {
  ALL_REACTIONS_FEED_ID: 'all-reactions',
  STREAM_USER_FEED_PRIVATE: 'user_private',
  STREAM_USER_FEED_NOT_PRIVATE: 'user',
  STREAM_GROUP: 'group',
  REACTIONS_FEED_GROUP_NAME: 'activity_reactions',
  /** The kind of the reaction that a reply to a comment leaves on the post; no feed. */
  STREAM_REACTION_COMMENT_LEVEL_2: 'comment_level2',
  ACTIVITY_COMMENTS: 'activity_comments',
  NOTIFICATION: 'notification',
  TIMELINE: 'timeline',
  STORIES: 'stories',
} as const;
export type StreamFeeds = (typeof StreamFeeds)[keyof typeof StreamFeeds];

export enum StreamErrorCodes {
  USER_NOT_FOUND = 16,
}

/** The kinds of reactions. Their order is that of the kinds in the names of notification pictures. */
export const Reaction = {
  BOOKMARK: 'bookmark',
  BOOKMARK_ARTICLE: 'bookmarkArticle',
  BOOKMARK_COMMENT: 'bookmarkComment',
  BOOKMARK_POST: 'bookmarkPost',
  LOVE: 'love',
  SMILE: 'smile',
  STRONG: 'strong',
  COMMENT: 'comment',
} as const;
export type Reaction = (typeof Reaction)[keyof typeof Reaction];

/** An activity that tells of a reaction has the reaction's kind as its verb. */
export const StreamVerb = {
  COMMENT: 'comment',
  POST: 'post',
} as const;
export type StreamVerb = (typeof StreamVerb)[keyof typeof StreamVerb];

export const NotificationType = {
  REACTION: 'reaction',
  REPLY: 'reply',
  SECOND_LEVEL_REPLY: 'second_level_reply',
  MENTION: 'mention',
} as const;
export type NotificationType = (typeof NotificationType)[keyof typeof NotificationType];

/** The member's choice. What the service is asked for is a `FeedRanking`. */
export const FeedSort = {
  NEW: 'new',
  POPULAR: 'popular',
} as const;
export type FeedSort = (typeof FeedSort)[keyof typeof FeedSort];

export const FeedRanking = {
  NEW: 'new',
  POPULAR: 'popular',
  CHRONOLOGICAL: 'chronological',
  CHRONOLOGICAL_PINNED: 'chronological_pinned',
} as const;
export type FeedRanking = (typeof FeedRanking)[keyof typeof FeedRanking];

/** Stands for the id of a reaction that is on its way to the service. */
export const TEMP_REACTION_COUNT = 'temporary';
export const PAGE_SIZE = 10;
export const PAGE_SIZE_THREAD_FIRST_LEVEL = 25;
/** The tag of a post for the e-mail digest, and the name of the post's flag. */
export const TAGGED_FOR_EMAIL_DIGEST = 'tagged_for_email_digest';
