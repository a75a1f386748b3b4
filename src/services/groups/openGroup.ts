import { getGroupFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { FeedActivity } from '@/services/feeds/types';
import { pushWhenReady } from '@/services/navigation/goTo';
import type { GroupFeedParams } from '@/services/navigation/routeParams';
import { isEditingProfile } from '@/services/questions/profileEdits';
import { appStore } from '@/services/session/appStore';
import { showGroupsTab } from './groupsTab';
import { refreshGroups } from './refreshGroups';

type Target = Pick<
  GroupFeedParams,
  'activity' | 'deeplinkActivityId' | 'openThread' | 'previousScreen'
>;

/**
 * Opens a group on top of the list of groups, or on top of the profile editor if that has unsaved changes. Reloads the groups first,
 * for current permissions and pinned posts.
 */
export function openGroup(id: string, target: Target): void {
  if (!isEditingProfile()) showGroupsTab();
  pushWhenReady(refreshGroups().loaded, 'GroupFeedContainer', () => ({
    ...target,
    group: getGroupFromId(id, appStore().getState().community.groups) ?? { id, name: '' },
    feedForceRefresh: true,
  }));
}

/** Payload of a push about a post or one of its comments. */
export interface GroupPush {
  feedId?: string;
  activityId?: string;
  activity?: FeedActivity;
  openThread?: boolean;
}

export function openGroupPush({ feedId, activityId, activity, openThread }: GroupPush): void {
  const { currentThread } = appStore().getState().chat;
  if (currentThread && currentThread.id === activityId) return; // the open thread updates itself
  if (!feedId) {
    showGroupsTab();
    return;
  }
  const isReplyToComment = activity?.reaction?.data?.level === 2;
  openGroup(feedId, {
    activity,
    deeplinkActivityId: activityId,
    openThread: isReplyToComment || openThread || undefined,
    previousScreen: analyticsEvents.FROM.PUSH,
  });
}
