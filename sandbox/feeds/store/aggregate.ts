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
 * Returns the id of the group to which an activity belongs. Notifications: all comments on a post or comment form one
 * group, all other reactions to it another. Reaction feeds: one group for each member and kind.
 */
function getGroupId(state: FeedsState, feed: string, activity: Activity): string {
  if (feed.startsWith('activity_reactions:')) {
    return `${activity.verb}.${activity.actor.slice(3)}`; // without "SU:"
  }
  const reaction =
    typeof activity.reaction === 'string' ? state.reactions[activity.reaction.slice(3)] : undefined;
  if (!reaction) return `${activity.verb}.${activity.id}`;
  const kind = reaction.kind.startsWith('comment') ? 'comment' : 'reaction';
  return `${kind}.${reaction.parent || reaction.activity_id}`;
}

/** Whether the activities of a feed are returned in groups, such as all comments on the same post. */
export const isAggregated = (feed: string) => /^(notification|activity_reactions):/.test(feed);

/** Returns the groups of a feed, most recently updated first. */
export function groupsIn(
  state: FeedsState,
  feed: string,
  isShown: (id: string) => boolean = () => true,
): ActivityGroup[] {
  const groups = new Map<string, Activity[]>();
  for (const id of idsIn(state, feed).filter(isShown)) {
    const activity = state.activities[id];
    if (!activity) continue;
    const key = getGroupId(state, feed, activity);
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
