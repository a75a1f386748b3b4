/*
 * Checks that the exported type definitions build one GraphQL schema and that the listed request
 * bodies select only fields which that schema has.
 */
import { buildSchema, parse, validate } from 'graphql';
import {
  baseDataEntityTypeDefs,
  commonTypeDefs,
  defaultCommentRequestBody,
  defaultFeedRequestBody,
  defaultGroupFeedRequestBody,
  defaultResponsesForCommentRequestBody,
  defaultThreadRequestBody,
  featureFlagTypeDefs,
  streamTypeDefs,
  targetingDataSnippet,
} from '.';

/**
 * Maps a query name, used only in this test, to the response type and the selection to validate
 * against it. A new request body is covered only once it has an entry here.
 */
const requests = {
  feed: ['UnregisteredFeedResponse', defaultFeedRequestBody],
  group: ['UnregisteredGroupFeedResponse', defaultGroupFeedRequestBody],
  thread: ['GetThreadResponse', defaultThreadRequestBody],
  comments: ['GetCommentsResponse', defaultCommentRequestBody],
  replies: ['GetResponsesForCommentResponse', defaultResponsesForCommentRequestBody],
  targeting: ['ChatGroupWithAdminData', targetingDataSnippet],
} as const;

test('the type definitions form one schema, and all request bodies match it', () => {
  const queries = Object.entries(requests).map(([name, [type]]) => `${name}: ${type}`);
  // The `extend` line needs a `Query` type in the joined definitions.
  const schema = buildSchema(
    [
      commonTypeDefs,
      streamTypeDefs,
      featureFlagTypeDefs,
      baseDataEntityTypeDefs,
      `extend type Query { ${queries.join('\n')} }`,
    ].join('\n'),
  );
  for (const [name, [, body]] of Object.entries(requests))
    expect(validate(schema, parse(`{ ${name} { ${body} } }`))).toEqual([]);
});
