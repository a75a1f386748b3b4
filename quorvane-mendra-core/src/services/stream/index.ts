export * from './storyFeedService';
export * from './streamAdminService';
export * from './streamService';
