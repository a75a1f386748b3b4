// For the web front end: what the package offers to all, and the half that the phone app never loads.
export * from '..';
export * from './analytics';
export * from './feeds';
export * from './graphql';
export * from './store';
// Here they come ready to show.
export { getBookmarkedComments, getBookmarkedPosts } from './feeds';
