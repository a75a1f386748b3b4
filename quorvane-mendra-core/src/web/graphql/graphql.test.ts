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

const answers = {
  feed: ['UnregisteredFeedResponse', defaultFeedRequestBody],
  group: ['UnregisteredGroupFeedResponse', defaultGroupFeedRequestBody],
  thread: ['GetThreadResponse', defaultThreadRequestBody],
  comments: ['GetCommentsResponse', defaultCommentRequestBody],
  replies: ['GetResponsesForCommentResponse', defaultResponsesForCommentRequestBody],
  targeting: ['ChatGroupWithAdminData', targetingDataSnippet],
} as const;

test('the type texts make one schema, and every request asks for what it has', () => {
  const queries = Object.entries(answers).map(([name, [type]]) => `${name}: ${type}`);
  const schema = buildSchema(
    [
      commonTypeDefs,
      streamTypeDefs,
      featureFlagTypeDefs,
      baseDataEntityTypeDefs,
      `extend type Query { ${queries.join('\n')} }`,
    ].join('\n'),
  );
  for (const [name, [, body]] of Object.entries(answers))
    expect(validate(schema, parse(`{ ${name} { ${body} } }`))).toEqual([]);
});
