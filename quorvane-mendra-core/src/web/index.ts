// Entry point of the web front end: the main entry point, plus everything that the phone app never loads.
export * from '..';
export * from './analytics';
export * from './feeds';
export * from './graphql';
export * from './store';
// These replace the functions of the same name in the main entry point. They return display records.
export { getBookmarkedComments, getBookmarkedPosts } from './feeds';
