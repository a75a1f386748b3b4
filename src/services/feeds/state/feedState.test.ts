/*
 * Checks the functions that compute the next feed state, without a store or a service. Posts have
 * ids of one character, so a page is written as a string such as 987 and the resulting order is
 * compared as a string too. Each table case starts from a first page and passes the state through
 * its steps in order. The remaining tests cover items without ids, cursors and announced changes.
 */
import type { FeedActivity, FeedOptions } from '../types';
import {
  emptyFeed,
  refreshStarted,
  withActivities,
  withFirstPage,
  withNewerCursor,
  withNewerPage,
  withAnnouncedChanges,
  withOlderPage,
  withoutActivity,
  type FeedState,
} from './feedState';
import { parseCursor, withCursor } from './pageCursor';

/** Posts with higher ids are newer. */
const post = (id: string, fields: Partial<FeedActivity> = {}): FeedActivity => ({
  id,
  verb: 'post',
  time: `2026-01-01T00:00:0${id}`,
  ...fields,
});
/**
 * Splits the string into one post per character. An empty `next` means that there are no further
 * pages.
 */
const page = (ids: string, next = '') => ({ results: ids.split('').map((id) => post(id)), next });
const order = (state: FeedState) => state.activityOrder.join('');
const firstPage = (ids: string, next = '', options: FeedOptions = {}) =>
  withFirstPage(refreshStarted(emptyFeed), page(ids, next), options);

type Step = (state: FeedState) => FeedState;
const addOlder = (ids: string, next?: string) => (state: FeedState) =>
  withOlderPage(state, page(ids, next));
const addNewer = (ids: string, next?: string) => (state: FeedState) =>
  withNewerPage(state, page(ids, next));
const insert = (ids: string, index?: number) => (state: FeedState) =>
  withActivities(state, page(ids).results, index);
const remove = (id: string) => (state: FeedState) => withoutActivity(state, id);
/**
 * Unlike `firstPage`, this doesn't start a refresh, so a case that depends on changes made during
 * one must add `refreshStarted` itself.
 */
const replaceAll = (ids: string) => (state: FeedState) => withFirstPage(state, page(ids));

// The cases mostly concern where newer rows go. For the missed posts, 154 has the pinned post 1 on
// top, and the cursor is set above 5. Inserting 9 at index 1 gives 1954. The page 76 then goes
// directly above 5, giving 197654, and 8 goes above 7 but below 9, giving 1987654. Adding pages at
// the top instead would put them above the pinned post and above posts that arrived meanwhile.
test.each<[what: string, start: FeedState, steps: Step[], result: string]>([
  ['adds an older page without duplicates', firstPage('987'), [addOlder('765')], '98765'],
  [
    'adds newer pages to a list that starts at a post',
    firstPage('54', '', { id_lte: '5' }),
    [addNewer('76', '/?id_gt=7'), addNewer('98')],
    '987654',
  ],
  [
    'adds newer pages below a pinned post',
    firstPage('154', '', { id_lte: '5' }),
    [addNewer('76')],
    '17654',
  ],
  [
    'adds newer pages below posts that were inserted meanwhile',
    firstPage('54', '', { id_lte: '5' }),
    [insert('9'), addNewer('76', '/?id_gt=7'), addNewer('98')],
    '987654',
  ],
  [
    'adds missed posts between a pinned post and the newest row',
    firstPage('154'),
    [withNewerCursor, insert('9', 1), addNewer('76', '/?id_gt=7'), addNewer('8')],
    '1987654',
  ],
  [
    'adds missed posts below a pinned post that is the newest one',
    firstPage('654'),
    [(state) => withNewerCursor(state, 1), insert('9', 1), addNewer('87')],
    '698754',
  ],
  [
    'adds newer pages after the post that the list starts at was deleted',
    firstPage('543', '', { id_lte: '5' }),
    [remove('5'), addNewer('76')],
    '7643',
  ],
  [
    'inserts new posts once, newest first',
    firstPage('321'),
    [insert('45'), insert('546')],
    '654321',
  ],
  ['inserts new posts at an index', firstPage('321'), [insert('4', 1)], '3421'],
  [
    'never shows a deleted post again',
    firstPage('321'),
    [remove('2'), insert('2'), addOlder('2'), replaceAll('321')],
    '31',
  ],
  ['replaces all rows on refresh', firstPage('4321'), [refreshStarted, replaceAll('65')], '65'],
  [
    'keeps posts that were inserted during a refresh',
    firstPage('4321'),
    [refreshStarted, insert('5'), replaceAll('432')],
    '5432',
  ],
])('%s', (_, start, steps, result) => {
  // Passes only the state, so `withNewerCursor` used directly as a step gets no number of pinned
  // rows.
  const end = steps.reduce((state, step) => step(state), start);
  expect(order(end)).toBe(result);
  // The order and the map must agree: a row left in `activities` after its removal would still be
  // refetched by `refetchRows`. Both sides are sorted because the order of the keys doesn't
  // matter.
  expect(Object.keys(end.activities).sort()).toEqual(result.split('').sort());
});

// The three ads are identical and have no id, yet each needs its own key in `activityOrder`. With
// a shared key they would merge into one row.
test('accepts items without an id between posts', () => {
  const results = [post('3'), { type: 'ad_300x50' }, post('2'), { type: 'ad_300x50' }];
  const start = withFirstPage(emptyFeed, { results, next: '' });
  const state = withOlderPage(start, { results: [{ type: 'ad_300x50' }, post('1')] });
  expect(state.activityOrder.map((id) => state.activities[id])).toEqual([
    ...results,
    { type: 'ad_300x50' },
    post('1'),
  ]);
});

// Only the position is taken from the address: `limit` and unknown parameters are dropped, and an
// offset becomes a number. Null means that there is no page to load.
test.each([
  ['', null],
  [undefined, null],
  ['/v1.0/enrich/feed/group/tea/?limit=25&id_lt=ab-1&x=2', { id_lt: 'ab-1' }],
  ['/v1.0/feed/?offset=25&limit=25', { offset: 25 }],
])('the cursor in %p is %p', (next, cursor) => expect(parseCursor(next)).toEqual(cursor));

// With three rows loaded, the next page starts at offset 3. Once 2 is deleted, the following post
// moves to offset 2, and the old offset would skip it.
test('withCursor replaces only the cursor, and deletions reduce an offset', () => {
  const options = { limit: 5, id_lte: 'a', withOwnReactions: true };
  expect(withCursor(options, { id_lt: 'b' })).toEqual({
    limit: 5,
    id_lt: 'b',
    withOwnReactions: true,
  });
  // The service no longer counts the deleted post.
  expect(withoutActivity(firstPage('321', '/?offset=3'), '2').older).toEqual({ offset: 2 });
});

test('announces realtime changes that are not listed yet, until a refresh', () => {
  const event = (ids: string, deleted: string) => ({
    new: page(ids).results,
    deleted: deleted.split(''),
  });
  // The 3 in the first event is already listed and isn't announced, and the repeated 4 is
  // announced once. The deletions of 1 and 3 concern listed rows.
  const announced = [event('34', ''), event('4', '1'), event('5', '3')].reduce(
    withAnnouncedChanges,
    firstPage('321'),
  );
  expect([announced.realtimeAdds.map(({ id }) => id), announced.realtimeDeletes]).toEqual([
    ['4', '5'],
    ['1', '3'],
  ]);
  // The post 6 arrives while the refresh is running and isn't in its response, so it must stay
  // announced, whereas 4 and 5 are cleared.
  const refreshing = withAnnouncedChanges(refreshStarted(announced), event('6', ''));
  expect(withFirstPage(refreshing, page('54')).realtimeAdds).toEqual([post('6')]);
});
