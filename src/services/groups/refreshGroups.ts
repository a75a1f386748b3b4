import { sortByDisplayOrder } from '@/lib/lists';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, appStore, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { GroupRecord } from '@/store';
import {
  checkForNewGroupPosts,
  groupsHaveNewPosts,
  getLastVisit,
  withLastVisits,
} from '@/store/community/groupUtils';
import { currentSession } from '@/store/session';

interface Refresh {
  /** Resolves when the groups are in the store, or couldn't be loaded. */
  loaded: Promise<void>;
  /** Resolves when the groups with new posts are marked as well. */
  done: Promise<void>;
}

const getStoredGroups = () => appStore().getState().community.groups;

/** For new members, the first group stays marked as new until they open it. */
let isFirstGroupNew = false;
export const setFirstGroupNew = (isNew: boolean): void => {
  isFirstGroupNew = isNew;
};

/** Welcomes a new member with a "new" mark on the first group, even if it has no new posts. */
async function markFirstGroup({ id }: GroupRecord): Promise<void> {
  const {
    setGroupHasNewPosts,
    setIsFirstTimeRegisteredUser,
    setShowGroupsBadge,
    updateGroupLastViewed,
  } = actions();
  await updateGroupLastViewed(id);
  await setGroupHasNewPosts(id);
  await setIsFirstTimeRegisteredUser(false);
  setFirstGroupNew(true);
  await setShowGroupsBadge(true);
}

/**
 * Checks each group for posts since the member's last visit, and updates the marks and the tab's badge. Also called after realtime
 * events were lost.
 */
export async function updateNewPostMarks(): Promise<void> {
  const session = currentSession();
  const groups = getStoredGroups();
  const groupsWithVisits = withLastVisits(groups, member().chatGroupActivities);
  const checkedGroups = await checkForNewGroupPosts(member(), groupsWithVisits, isFirstGroupNew);
  if (session !== currentSession()) return;
  // Opening a group, or a realtime event, may have changed a mark during the check. Then the stored mark is newer than the result.
  const updatedGroups = checkedGroups.map((group, index) => {
    const storedGroup = getStoredGroups().find(({ id }) => id === group.id);
    // If the member had never visited the group, `lastViewed` is the time when the app first loaded it. In any case, a visit after
    // `lastViewed` means that the member has opened the group during this check.
    const visit = getLastVisit(member().chatGroupActivities, group.id) ?? 0;
    const wasOpened = visit > (groupsWithVisits[index]?.lastViewed ?? 0);
    const wasMarkedMeanwhile = storedGroup?.hasNew && !groups[index]?.hasNew;
    return wasOpened || wasMarkedMeanwhile ? { ...group, hasNew: storedGroup?.hasNew } : group;
  });
  await actions().setShowGroupsBadge(groupsHaveNewPosts(updatedGroups));
  await actions().setGroups(updatedGroups);
}

function onFailure(failure: unknown): void {
  const message = failure instanceof Error ? failure.message : '';
  void QVAlerts.showAlert(strings.errors.invalidGroups, message);
  QVErrorTracker.notify(failure);
}

/** Loads the groups into the store. Resolves with a function that then marks those with new posts. */
async function loadGroups(): Promise<(() => Promise<void>) | undefined> {
  const { fetchGroups, fetchMyProfile, setGroups } = actions();
  const session = currentSession();
  const [profile, groups] = await Promise.all([fetchMyProfile(member().oauthId), fetchGroups()]);
  if (!profile || session !== currentSession()) return undefined; // the session has ended
  sortByDisplayOrder(groups);
  await setGroups(groups);
  const [firstGroup] = groups;
  if (!firstGroup) {
    void QVAlerts.showAlert(strings.errors.invalidGroups, 'No groups are available at this time');
    return undefined;
  }
  if (appStore().getState().util.isFirstTimeRegisteredUser) return () => markFirstGroup(firstGroup);
  return updateNewPostMarks; // the stored groups know when the member visited them last
}

let pendingRefresh: Refresh | undefined;

/** Reloads the groups. Calls during a refresh share it. */
export function refreshGroups(): Refresh {
  if (pendingRefresh) return pendingRefresh;
  const session = currentSession();
  const loading = loadGroups();
  const refresh: Refresh = {
    loaded: loading.then(
      () => {},
      () => {},
    ),
    done: loading
      .then((markGroups) => markGroups?.())
      .catch((failure: unknown) => {
        if (session === currentSession()) onFailure(failure);
      })
      .finally(() => {
        if (pendingRefresh === refresh) pendingRefresh = undefined;
      }),
  };
  pendingRefresh = refresh;
  return refresh;
}

onSessionEnd(() => {
  pendingRefresh = undefined;
  setFirstGroupNew(false);
});
