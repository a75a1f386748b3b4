/*
 * Removes what cleo and dot did from feed items and compares what remains, first for single items
 * and then for groups with their counts.
 */
import type { ActivityGroup, FeedItem } from './types';
import { withoutActors } from './withoutActors';

const isLeftOut = (memberId?: string) => memberId === 'cleo' || memberId === 'dot';

test('what nobody wrote stays', () => {
  const items: FeedItem[] = [
    { id: '1', actor: { id: 'cleo' } },
    { id: '2', type: 'ad_300x50' },
    { id: '3', actor: { id: 'bea' } },
    { id: '4' },
  ];
  expect(withoutActors(items, isLeftOut)).toEqual(items.slice(1));
});

// Of five activities by bea, bea, cleo, cleo and dot, two remain: 5 - 3 = 2 activities and 3 - 2 =
// 1 actor. A group that loses them all is dropped, so `shown` is undefined.
test.each([
  ['bea', '1 by 1'],
  ['bea cleo eve', '2 by 2'],
  ['bea bea cleo cleo dot', '2 by 1'],
  ['cleo dot', undefined],
])('a group of what %s did counts as %s', (actors, expected) => {
  const ids = actors.split(' ');
  const group: ActivityGroup = {
    id: 'g',
    verb: 'love',
    activities: ids.map((id, place) => ({
      id: `a${place}`,
      verb: 'love',
      time: '',
      actor: { id },
    })),
    activity_count: ids.length,
    actor_count: new Set(ids).size,
    created_at: '',
  };
  const [shown] = withoutActors([group], isLeftOut);
  expect(shown && `${shown.activity_count} by ${shown.actor_count}`).toBe(expected);
  expect(shown?.activities.length).toBe(shown?.activity_count);
});
