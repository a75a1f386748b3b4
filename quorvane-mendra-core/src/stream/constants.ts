// Constants of the feed service and the back end. They are stored with posts and reactions, so never change a value.

/** Types of feed items. Apart from posts, there are ads, cards and carousels. */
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
  /** Post by a member who blocked the signed-in member or was blocked by them. */
  BLOCKED_ACTIVITY: 'blocked_activity',
} as const;
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType];

/** Types of comments and replies in the web front end's records. For the kinds of reactions, see `Reaction`. */
export const ReactionType = {
  COMMENT: 'comment',
  BLOCKED_COMMENT: 'blocked_comment',
} as const;
export type ReactionType = (typeof ReactionType)[keyof typeof ReactionType];

/** Types of content other than posts, as in "article:some-id". */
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

/** Kinds of feeds (the service calls them groups), and ids of fixed feeds. The full name of a feed is "kind:id". */
export const StreamFeeds = {
  ALL_REACTIONS_FEED_ID: 'all-reactions',
  STREAM_USER_FEED_PRIVATE: 'user_private',
  STREAM_USER_FEED_NOT_PRIVATE: 'user',
  STREAM_GROUP: 'group',
  REACTIONS_FEED_GROUP_NAME: 'activity_reactions',
  /** Not a feed: kind of the extra reaction that each reply to a comment adds to the post. */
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

/** Reaction kinds. Keep their order: `getReactionImageUrl` joins them in this order to an image name. */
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

/** Verbs of activities. An activity that announces a reaction has the reaction's kind as its verb. */
export const StreamVerb = {
  COMMENT: 'comment',
  POST: 'post',
} as const;
export type StreamVerb = (typeof StreamVerb)[keyof typeof StreamVerb];

/** `REPLY` is a comment on a post. `SECOND_LEVEL_REPLY` is a reply to a comment. */
export const NotificationType = {
  REACTION: 'reaction',
  REPLY: 'reply',
  SECOND_LEVEL_REPLY: 'second_level_reply',
  MENTION: 'mention',
} as const;
export type NotificationType = (typeof NotificationType)[keyof typeof NotificationType];

/** Sort order selected by the member. For the sort orders of the feed service, see `FeedRanking`. */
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

/** In spite of its name, not a count: placeholder for the id of a reaction that is still being sent. */
export const TEMP_REACTION_COUNT = 'temporary';
export const PAGE_SIZE = 10;
export const PAGE_SIZE_THREAD_FIRST_LEVEL = 25;
/** Tag that adds a post to the e-mail digest. The post's flag has the same name. */
export const TAGGED_FOR_EMAIL_DIGEST = 'tagged_for_email_digest';
