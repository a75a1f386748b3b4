import { getGroupFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import type { FeedActivity } from '@/services/feeds/types';
import { push, pushWhenReady } from '@/services/navigation/goTo';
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
 * Opens a group on top of the list of groups, once they were reloaded for current permissions and pinned posts. If the profile editor
 * has unsaved changes, opens the group on top of it, and immediately: nothing else would show that the tap had an effect.
 */
export function openGroup(id: string, target: Target): void {
  const toParams = () => ({
    ...target,
    group: getGroupFromId(id, appStore().getState().community.groups) ?? { id, name: '' },
    feedForceRefresh: true,
  });
  const { loaded } = refreshGroups();
  if (isEditingProfile()) {
    push('GroupFeedContainer', toParams());
    return;
  }
  showGroupsTab();
  pushWhenReady(loaded, 'GroupFeedContainer', toParams);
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
