import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FlatRecord } from '@/services/members/authors';
import { goTo } from '@/services/navigation/goTo';
import type { PartialGroup } from '@/services/navigation/routeParams';

const { GROUP_CHAT_MESSAGE_SENT, GROUPS } = analyticsEvents;

/**
 * Opens one of the member's posts in the composer. `isFromLivePost` is for analytics: whether the member came to this group from a
 * post that is pinned as live.
 */
export function editPost(post: FlatRecord, group: PartialGroup, isFromLivePost?: boolean): void {
  goTo('PostToGroupModal', {
    selectedGroup: group,
    text: typeof post.object === 'string' ? post.object : '',
    isEditing: true,
    activityId: post.id,
    onEdit() {
      QVAnalytics.event(GROUPS.MESSAGE_SENT, { Type: group.name, LiveStatus: isFromLivePost });
      const feed = `${constants.STREAM_GROUP}:${group.id}`;
      const label = post.is_pinned_live ? GROUPS.LIVE_MESSAGE_SENT : GROUPS.MESSAGE_SENT;
      QVAnalytics.trackStreamEngagement(label, feed, feed);
      QVErrorTracker.leaveBreadcrumb(GROUP_CHAT_MESSAGE_SENT);
    },
  });
}
