import { getGroupFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupFeedParams } from '@/services/navigation/routeParams';
import { appStore } from '@/services/session/appStore';

/** Returns the route parameters that open a group at one of its posts. */
export const toGroupFeedParams = (post: FeedActivity): GroupFeedParams => {
  const { id, feedId = '', feedName = '' } = post;
  return {
    // If the groups aren't loaded yet, the id is enough to find the group's feed.
    group: getGroupFromId(feedId, appStore().getState().community.groups) ?? {
      id: feedId,
      name: feedName,
    },
    feedForceRefresh: true,
    activityId: id,
    isLive: Boolean(post.is_pinned_live),
    isFromNotifications: false,
    previousScreen: analyticsEvents.FROM.FEED,
  };
};
