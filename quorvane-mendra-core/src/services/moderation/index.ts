export * from './bannedUserService';
export * from './blockUserService';
export * from './contentSafetyService';
export * from './flaggedPostService';
export * from './hideUserService';
export * from './reportService';
export * from './reportUserReasonService';
