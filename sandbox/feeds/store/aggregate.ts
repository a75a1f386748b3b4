import { idsIn } from './contents';
import type { Activity, FeedsState } from './state';

interface ActivityGroup {
  id: string;
  verb: string;
  /** Newest first. */
  activities: Activity[];
  actor_count: number;
  created_at: string;
  updated_at: string;
  is_seen: boolean;
  is_read: boolean;
}

/**
 * What a member reads as one line. Notifications: all answers to one post or comment, all feelings about it. Reactions:
 * one member and one kind.
 */
function groupId(state: FeedsState, feed: string, activity: Activity): string {
  if (feed.startsWith('activity_reactions:')) {
    return `${activity.verb}.${activity.actor.slice(3)}`;
  }
  const reaction =
    typeof activity.reaction === 'string' ? state.reactions[activity.reaction.slice(3)] : undefined;
  if (!reaction) return `${activity.verb}.${activity.id}`;
  const sort = reaction.kind.startsWith('comment') ? 'comment' : 'reaction';
  return `${sort}.${reaction.parent || reaction.activity_id}`;
}

export const isAggregated = (feed: string) => /^(notification|activity_reactions):/.test(feed);

/** The groups of a feed; the one with the newest activity first. */
export function groupsIn(
  state: FeedsState,
  feed: string,
  isShown: (id: string) => boolean = () => true,
): ActivityGroup[] {
  const groups = new Map<string, Activity[]>();
  for (const id of idsIn(state, feed).filter(isShown)) {
    const activity = state.activities[id];
    if (!activity) continue;
    const key = groupId(state, feed, activity);
    const group = groups.get(key);
    if (group) group.push(activity);
    else groups.set(key, [activity]);
  }
  const marks = state.marks[feed];
  return [...groups].map(([id, activities]) => {
    const newest = activities[0];
    const updated = newest?.time ?? '';
    return {
      id,
      verb: newest?.verb ?? '',
      activities,
      actor_count: new Set(activities.map(({ actor }) => actor)).size,
      created_at: activities.at(-1)?.time ?? '',
      updated_at: updated,
      is_seen: (marks?.seen[id] ?? '') >= updated,
      is_read: (marks?.read[id] ?? '') >= updated,
    };
  });
}
