export * from './urls';
export * from './bookmarks';
export * from './convertPodcastToStreamFormat';
export * from './isOfTeam';
export type * from './records';
export * from './streamClient';
export * from './constants';
