/*
 * Passes errors shaped like those of different services to `explainFailure` and compares the
 * resulting text.
 */
import { strings } from '@/resources/strings';
import { explainFailure } from './failures';

const { postIsGone, serverIsDown } = strings.errors;
/**
 * Appears both as JSON in the message and as `error`. A refused request normally keeps its
 * message, but the ending "with HTTP status code 429" marks this one as the SDK's, so the default
 * text replaces it.
 */
const feedResponse = { detail: 'Too many requests', status_code: 429 };

test.each([
  [
    'the back end’s own message, whatever doesn’t exist',
    { status: 404, errorType: 404, message: 'No such member' },
    'No such member',
  ],
  [
    'our own message if the feed service can’t find a post',
    { status: 404, message: 'get-feed failed' },
    postIsGone,
  ],
  [
    'our own message if the feed service refuses a like',
    {
      message: `${JSON.stringify(feedResponse)} with HTTP status code 429`,
      error: feedResponse,
      response: { status: 429 },
    },
    strings.labels.tryAgain,
  ],
  [
    'our own message for a proxy’s error page',
    { status: 502, message: 'non-json format: <html>' },
    serverIsDown,
  ],
  [
    'our own message for a proxy’s page in Firefox',
    { message: 'JSON.parse: unexpected character', response: new SyntaxError() },
    serverIsDown,
  ],
])('shows %s', (_, failure, text) => expect(explainFailure(failure)).toBe(text));
