// For the web front end, together with what the package offers to all. The phone app never loads this half.
export * from './analytics';
export * from './feeds';
export * from './graphql';
export * from './store';
