/*
 * Checks how feed items are filtered by author: single items stay or go whole, while groups shrink
 * with their counts, or disappear.
 */
import type { ActivityGroup, FeedItem } from './types';
import { excludeActivities } from './excludeActivities';

const isExcluded = (memberId?: string) => memberId === 'cleo' || memberId === 'dot';

test('keeps items without an author', () => {
  const items: FeedItem[] = [
    { id: '1', actor: { id: 'cleo' } },
    { id: '2', type: 'ad_300x50' },
    { id: '3', actor: { id: 'bea' } },
    { id: '4' },
  ];
  expect(excludeActivities(items, isExcluded)).toEqual(items.slice(1));
});

test.each([
  ['bea', '1 by 1'],
  ['bea cleo eve', '2 by 2'],
  ['bea bea cleo cleo dot', '2 by 1'],
  ['cleo dot', undefined],
])('a group of activities by %s becomes %s', (actors, expected) => {
  // For `bea bea cleo cleo dot`, the group starts with 5 activities by 3 actors. Without the two
  // by `cleo` and the one by `dot`, it has 2 by 1.
  const ids = actors.split(' ');
  const group: ActivityGroup = {
    id: 'g',
    verb: 'love',
    activities: ids.map((id, index) => ({
      id: `a${index}`,
      verb: 'love',
      time: '',
      actor: { id },
    })),
    activity_count: ids.length,
    actor_count: new Set(ids).size,
    created_at: '',
  };
  const [filtered] = excludeActivities([group], isExcluded);
  // A removed group leaves `filtered` undefined, which matches the expected value.
  expect(filtered && `${filtered.activity_count} by ${filtered.actor_count}`).toBe(expected);
  expect(filtered?.activities.length).toBe(filtered?.activity_count);
});
