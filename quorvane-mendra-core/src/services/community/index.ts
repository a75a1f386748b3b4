export * from './baseDataService';
export * from './communityListService';
export * from './forumService';
export * from './liveDiscussionService';
export * from './matchRequestService';
export * from './mentionService';
export * from './onlineUserService';
