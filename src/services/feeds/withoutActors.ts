import type { ActivityGroup, FeedActivity, FeedItem } from './types';

const isGroup = <Item extends FeedItem>(item: Item): item is Item & ActivityGroup =>
  'activities' in item;

/**
 * The items without what certain members did, or without certain activities. Groups count without them, and go when nothing
 * remains. What doesn't change stays the same object.
 */
export const withoutActors = <Item extends FeedItem>(
  items: readonly Item[],
  isLeftOut: (memberId: string | undefined, activity: FeedItem) => boolean,
): Item[] =>
  items.flatMap((item) => {
    if (!isGroup(item)) return isLeftOut(item.actor?.id, item) ? [] : [item];
    const activities = item.activities.filter(
      (activity: FeedActivity) => !isLeftOut(activity.actor?.id, activity),
    );
    if (activities.length === item.activities.length && activities.length > 0) return [item];
    const activity_count = item.activity_count - (item.activities.length - activities.length);
    if (activities.length === 0 || activity_count <= 0) return [];
    const actorsIn = (list: typeof activities) => new Set(list.map(({ actor }) => actor?.id)).size;
    const actor_count = item.actor_count - (actorsIn(item.activities) - actorsIn(activities));
    return [{ ...item, activities, activity_count, actor_count }];
  });
