export * from './addresses';
export * from './bookmarks';
export * from './convertPodcastToStreamFormat';
export type * from './records';
export * from './streamClient';
export * from './vocabulary';
