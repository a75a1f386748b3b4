export * from './unregisteredFeedService';
export * from './visitorService';
