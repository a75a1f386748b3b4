import type { FeedActivity, FeedOptions } from '../types';
import {
  emptyFeed,
  refreshStarted,
  withActivities,
  withFirstPage,
  withMissed,
  withNewerPage,
  withNotice,
  withOlderPage,
  withoutActivity,
  type FeedState,
} from './feedState';
import { markIn, optionsAt } from './paging';

/** "9" is newer than "1". */
const post = (id: string, more: Partial<FeedActivity> = {}): FeedActivity => ({
  id,
  verb: 'post',
  time: `2026-01-01T00:00:0${id}`,
  ...more,
});
const page = (ids: string, next = '') => ({ results: ids.split('').map((id) => post(id)), next });
const order = (state: FeedState) => state.activityOrder.join('');
const first = (ids: string, next = '', options: FeedOptions = {}) =>
  withFirstPage(refreshStarted(emptyFeed), page(ids, next), options);

type Step = (state: FeedState) => FeedState;
const older = (ids: string, next?: string) => (state: FeedState) =>
  withOlderPage(state, page(ids, next));
const newer = (ids: string, next?: string) => (state: FeedState) =>
  withNewerPage(state, page(ids, next));
const arrive = (ids: string, place?: number) => (state: FeedState) =>
  withActivities(state, page(ids).results, place);
const remove = (id: string) => (state: FeedState) => withoutActivity(state, id);
const refreshed = (ids: string) => (state: FeedState) => withFirstPage(state, page(ids));

test.each<[what: string, start: FeedState, steps: Step[], result: string]>([
  ['a following page, without what is there already', first('987'), [older('765')], '98765'],
  [
    'pages above the post that the list was opened at',
    first('54', '', { id_lte: '5' }),
    [newer('76', '/?id_gt=7'), newer('98')],
    '987654',
  ],
  ['a pinned post stays above them', first('154', '', { id_lte: '5' }), [newer('76')], '17654'],
  [
    'new posts stay above them too',
    first('54', '', { id_lte: '5' }),
    [arrive('9'), newer('76', '/?id_gt=7'), newer('98')],
    '987654',
  ],
  [
    'what was missed goes between the pinned post and the newest one that was there',
    first('154'),
    [withMissed, arrive('9', 1), newer('76', '/?id_gt=7'), newer('8')],
    '1987654',
  ],
  [
    'the post that the list was opened at has gone',
    first('543', '', { id_lte: '5' }),
    [remove('5'), newer('76')],
    '7643',
  ],
  ['new posts, newest first, each once', first('321'), [arrive('45'), arrive('546')], '654321'],
  ['new posts below the first one', first('321'), [arrive('4', 1)], '3421'],
  [
    'a deleted post does not come back',
    first('321'),
    [remove('2'), arrive('2'), older('2'), refreshed('321')],
    '31',
  ],
  [
    'a refresh takes the place of everything',
    first('4321'),
    [refreshStarted, refreshed('65')],
    '65',
  ],
  [
    'but not of what arrived since it was asked for',
    first('4321'),
    [refreshStarted, arrive('5'), refreshed('432')],
    '5432',
  ],
])('%s', (_, start, steps, result) => {
  const end = steps.reduce((state, step) => step(state), start);
  expect(order(end)).toBe(result);
  expect(Object.keys(end.activities).sort()).toEqual(result.split('').sort());
});

test('what stands between the posts needs no id', () => {
  const results = [post('3'), { type: 'ad_300x50' }, post('2'), { type: 'ad_300x50' }];
  const start = withFirstPage(emptyFeed, { results, next: '' });
  const state = withOlderPage(start, { results: [{ type: 'ad_300x50' }, post('1')] });
  expect(state.activityOrder.map((id) => state.activities[id])).toEqual([
    ...results,
    { type: 'ad_300x50' },
    post('1'),
  ]);
});

test.each([
  ['', null],
  [undefined, null],
  ['/v1.0/enrich/feed/group/tea/?limit=25&id_lt=ab-1&x=2', { id_lt: 'ab-1' }],
  ['/v1.0/feed/?offset=25&limit=25', { offset: 25 }],
])('the page after %p begins at %p', (next, mark) => expect(markIn(next)).toEqual(mark));

test('a following page asks for the same from another place on', () => {
  const options = { limit: 5, id_lte: 'a', withOwnReactions: true };
  expect(optionsAt(options, { id_lt: 'b' })).toEqual({
    limit: 5,
    id_lt: 'b',
    withOwnReactions: true,
  });
  // The service counts without the post that has gone.
  expect(withoutActivity(first('321', '/?offset=3'), '2').older).toEqual({ offset: 2 });
});

test('the notice counts what is new and not shown, until a refresh brings it', () => {
  const event = (ids: string, deleted: string) => ({
    new: page(ids).results,
    deleted: deleted.split(''),
  });
  const told = [event('34', ''), event('4', '1'), event('5', '3')].reduce(withNotice, first('321'));
  expect([told.realtimeAdds.map(({ id }) => id), told.realtimeDeletes]).toEqual([
    ['4', '5'],
    ['1', '3'],
  ]);
  const late = withNotice(refreshStarted(told), event('6', ''));
  expect(withFirstPage(late, page('54')).realtimeAdds).toEqual([post('6')]);
});
