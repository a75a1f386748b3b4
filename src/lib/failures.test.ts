import { strings } from '@/resources/strings';
import { explain } from './failures';

const { postIsGone, serverIsDown } = strings.errors;

test.each([
  [
    'the back end’s own words, whatever is gone',
    { status: 404, errorType: 404, message: 'No such member' },
    'No such member',
  ],
  ['those of the feeds about a post', { status: 404, message: 'get-feed failed' }, postIsGone],
  ['none of a proxy', { status: 502, message: 'non-json format: <html>' }, serverIsDown],
])('members are told %s', (_, failure, words) => expect(explain(failure)).toBe(words));
