export * from './bookmarks';
export * from './converters';
export * from './editedPosts';
export * from './feedReads';
export * from './listeners';
export * from './notifications';
export * from './threadReads';
export * from './writes';
