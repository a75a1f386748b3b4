/**
 * Holds constants for codes and names exchanged with services, each paired with a type of the same
 * name that is the union of its values.
 */
export const AlgoliaErrorCodes = {
  NOT_FOUND: 404,
} as const;
export type AlgoliaErrorCodes = (typeof AlgoliaErrorCodes)[keyof typeof AlgoliaErrorCodes];

export const SendbirdErrorCode = {
  USER_NOT_FOUND: 400201,
} as const;
export type SendbirdErrorCode = (typeof SendbirdErrorCode)[keyof typeof SendbirdErrorCode];

export const DeviceType = {
  IOS: 'ios',
  ANDROID: 'android',
} as const;
export type DeviceType = (typeof DeviceType)[keyof typeof DeviceType];

export const QueueTypes = {
  ADMIN_QUEUE_TYPE: 'ADMIN',
  CORE_QUEUE_TYPE: 'CORE',
} as const;
/**
 * The union of the values, not of the keys: 'ADMIN' | 'CORE'. Code that passes 'ADMIN_QUEUE_TYPE'
 * doesn't compile.
 */
export type QueueTypes = (typeof QueueTypes)[keyof typeof QueueTypes];

export const FollowRelationshipType = {
  USER: 'user',
} as const;
export type FollowRelationshipType =
  (typeof FollowRelationshipType)[keyof typeof FollowRelationshipType];

/** Where a match request was sent from. */
export const MatchSource = {
  DAILY_MATCH: 'DailyMatch',
  NEW_USER: 'NewUser',
  ONLINE: 'Online',
  COMMUNITY: 'AllMembers',
  FEED: 'Feed',
  GROUP: 'Groups',
  SEARCH: 'Search',
  TEST: 'Test',
  UNKNOWN: 'Unknown',
  USER_INITIATED: 'UserInitiated',
  CHAT_1_ON_1: '1:1 Chat',
} as const;
/**
 * Keys and values differ, for example `COMMUNITY` is 'AllMembers', so a stored or received source
 * must be compared with the values.
 */
export type MatchSource = (typeof MatchSource)[keyof typeof MatchSource];
