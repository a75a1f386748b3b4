import type { ActivityGroup, FeedItem } from './types';

const isGroup = <Item extends FeedItem>(item: Item): item is Item & ActivityGroup =>
  'activities' in item;

/** The items without what certain members did. Groups count without them, and go when nothing remains. */
export const withoutActors = <Item extends FeedItem>(
  items: readonly Item[],
  isLeftOut: (memberId: string | undefined) => boolean,
): Item[] =>
  items.flatMap((item) => {
    if (!isGroup(item)) return isLeftOut(item.actor?.id) ? [] : [item];
    const activities = item.activities.filter(({ actor }) => !isLeftOut(actor?.id));
    const activity_count = item.activity_count - (item.activities.length - activities.length);
    if (activities.length === 0 || activity_count <= 0) return [];
    const actorsIn = (list: typeof activities) => new Set(list.map(({ actor }) => actor?.id)).size;
    const actor_count = item.actor_count - (actorsIn(item.activities) - actorsIn(activities));
    return [{ ...item, activities, activity_count, actor_count }];
  });
