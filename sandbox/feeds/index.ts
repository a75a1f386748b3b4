export { attachRealtime } from './api/attachRealtime';
export { feedAnalytics } from './api/feedAnalytics';
export { feedService } from './api/feeds';
export { FeedStore } from './store/FeedStore';
export { seedFeeds, seedPostId } from './store/seedFeeds';
export { withoutFeedPrototypes, emptyFeeds } from './store/state';
export type { JsonObject, FeedsState, Json } from './store/state';
export { feedToken } from './store/token';
