export * from './snippets';
export * from './typeDefs';
