import { getGroupFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupFeedParams } from '@/services/navigation/routeParams';
import { appStore } from '@/services/session/appStore';

/** What the group's page is opened with from one of its posts. */
export const groupOfPost = (post: FeedActivity): GroupFeedParams => {
  const { id, feedId = '', feedName = '' } = post;
  return {
    // The list of groups may not be there yet, and the group's feed is found by its id.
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
