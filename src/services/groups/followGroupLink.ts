/*
 * Turns in-app link events into navigation to the groups. The link is split at its slashes, and
 * the first part picks the action. A link with a group id and a push with a feed id both end in
 * `openGroup`, which shows the list first and then pushes the group's page over it. Without such
 * an id, they show just the list.
 */
import { getGroupFromId } from '@/lib/groupRules';
import type { AppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import type { FeedActivity } from '@/services/feeds/types';
import { linkSource } from '@/services/links/linkSource';
import { push } from '@/services/navigation/goTo';
import type { GroupFeedParams } from '@/services/navigation/routeParams';
import { appStore } from '@/services/session/appStore';
import { countGroupsView, showGroupsTab } from './groupsTab';
import { refreshGroups } from './refreshGroups';

/** What a push says about a post, or about an answer to one. */
interface GroupPush {
  feedId?: string;
  activityId?: string;
  activity?: FeedActivity;
  openThread?: boolean;
}

type Target = Pick<
  GroupFeedParams,
  'activity' | 'deeplinkActivityId' | 'openThread' | 'previousScreen'
>;

/** The rights and the pinned post may have changed, so the groups are read first. */
async function openGroup(id: string, target: Target): Promise<void> {
  showGroupsTab();
  await refreshGroups().listed;
  const group = getGroupFromId(id, appStore().getState().community.groups);
  // A group that isn't in the store is still opened, with its id and an empty name.
  push('GroupFeedContainer', {
    ...target,
    group: group ?? { id, name: '' },
    feedForceRefresh: true,
  });
}

function followPush({ feedId, activityId, activity, openThread }: GroupPush = {}): void {
  const { currentThread } = appStore().getState().chat;
  if (currentThread && currentThread.id === activityId) return; // the thread shows it itself
  if (!feedId) {
    showGroupsTab();
    return;
  }
  // Level 2 opens the thread even if the push doesn't ask for it. At level 1 without `openThread`,
  // the value becomes undefined rather than false.
  const isReply = activity?.reaction?.data?.level === 2;
  void openGroup(feedId, {
    activity,
    deeplinkActivityId: activityId,
    openThread: isReply || openThread || undefined,
    previousScreen: analyticsEvents.FROM.PUSH,
  });
}

/** Follows the in-app links that lead to the groups. */
export function followGroupLink({ link = '', payload, from }: AppEvent): void {
  // `groups/g1/p1//email-digest` gives an empty `thread`, which becomes undefined below, while
  // `email-digest` stays in fifth place as the source.
  const [target, groupId, postId, thread, source] = link.split('/');
  switch (target) {
    case appEvents.GET_GROUPS:
      refreshGroups();
      break;
    case appEvents.GROUPS:
      if (!groupId) {
        showGroupsTab();
        break;
      }
      void openGroup(groupId, {
        deeplinkActivityId: postId || undefined,
        openThread: thread || undefined,
        previousScreen: linkSource((from as string | undefined) || source),
      });
      break;
    case appEvents.GROUP_CHAT_CHANNEL:
      followPush(payload as GroupPush | undefined);
      break;
    case appEvents.BOTTOM_TAB_ROOT_SELECTED:
      if (payload === appEvents.GROUPS_TAB_SELECTED) countGroupsView();
      break;
    default:
  }
}
