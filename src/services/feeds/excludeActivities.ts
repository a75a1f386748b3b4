/*
 * Filters a list of feed items with a check that the caller supplies, applied to single items
 * directly and to groups activity by activity.
 */
import type { ActivityGroup, FeedActivity, FeedItem } from './types';

const isGroup = <Item extends FeedItem>(item: Item): item is Item & ActivityGroup =>
  'activities' in item;

/**
 * Removes the excluded activities, also from groups. Updates the groups' counts, and removes empty groups. Unchanged items are
 * returned as the same objects.
 */
export const excludeActivities = <Item extends FeedItem>(
  items: readonly Item[],
  isExcluded: (authorId: string | undefined, activity: FeedItem) => boolean,
): Item[] =>
  items.flatMap((item) => {
    if (!isGroup(item)) return isExcluded(item.actor?.id, item) ? [] : [item];
    const activities = item.activities.filter(
      (activity: FeedActivity) => !isExcluded(activity.actor?.id, activity),
    );
    // A group that arrives empty must not return here, so that the next check removes it.
    if (activities.length === item.activities.length && activities.length > 0) return [item];
    // The count may exceed the listed activities, so only the number removed is subtracted: 10
    // with 3 listed, 1 of them excluded, becomes 9.
    const activity_count = item.activity_count - (item.activities.length - activities.length);
    if (activities.length === 0 || activity_count <= 0) return [];
    const countActors = (list: typeof activities) =>
      new Set(list.map(({ actor }) => actor?.id)).size;
    const actor_count = item.actor_count - (countActors(item.activities) - countActors(activities));
    return [{ ...item, activities, activity_count, actor_count }];
  });
