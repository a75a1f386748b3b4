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
  lastVisit,
  setLastViewInGroups,
} from '@/store/community/groupUtils';
import { currentSession } from '@/store/session';

interface Refresh {
  /** The groups are in the store, or couldn't be had. */
  listed: Promise<void>;
  /** It is also known what is new in them. */
  done: Promise<void>;
}

const stored = () => appStore().getState().community.groups;

/** Somebody who has just joined finds the first group marked as new until they have opened it. */
let isWelcomeNew = false;
export const setWelcomeNew = (isNew: boolean): void => {
  isWelcomeNew = isNew;
};

async function welcome({ id }: GroupRecord): Promise<void> {
  const {
    setGroupHasNewPosts,
    setIsFirstTimeRegisteredUser,
    setShowGroupsBadge,
    updateGroupLastViewed,
  } = actions();
  await updateGroupLastViewed(id);
  await setGroupHasNewPosts(id);
  await setIsFirstTimeRegisteredUser(false);
  setWelcomeNew(true);
  await setShowGroupsBadge(true);
}

async function markNew(groups: GroupRecord[]): Promise<void> {
  const session = currentSession();
  const before = stored();
  const listed = setLastViewInGroups(groups, member().chatGroupActivities);
  const checked = await checkForNewGroupPosts(member(), listed, isWelcomeNew);
  if (session !== currentSession()) return;
  const current = checked.map((group, place) => {
    const now = stored().find(({ id }) => id === group.id);
    // A group that was never visited has the time at which it was first listed instead.
    const visit = lastVisit(member().chatGroupActivities, group.id) ?? 0;
    const wasOpened = visit > (listed[place]?.lastViewed ?? 0);
    const hadNews = before.find(({ id }) => id === group.id)?.hasNew;
    const isToldMeanwhile = now?.hasNew && !hadNews;
    return wasOpened || isToldMeanwhile ? { ...group, hasNew: now?.hasNew } : group;
  });
  await actions().setShowGroupsBadge(groupsHaveNewPosts(current));
  await actions().setGroups(current);
}

/** Finds out what is new in the listed groups, for when nobody told of it. */
export const markNewGroups = (): Promise<void> => markNew(stored());

function onFailure(failure: unknown): void {
  const message = failure instanceof Error ? failure.message : '';
  void QVAlerts.showAlert(strings.errors.invalidGroups, message);
  QVErrorTracker.notify(failure);
}

/** Gives what is left to do once the groups are listed. */
async function list(): Promise<(() => Promise<void>) | undefined> {
  const { fetchGroups, fetchMyProfile, setGroups } = actions();
  const session = currentSession();
  const [profile, groups] = await Promise.all([fetchMyProfile(member().oauthId), fetchGroups()]);
  if (!profile || session !== currentSession()) return undefined; // the session has ended
  sortByDisplayOrder(groups);
  await setGroups(groups);
  const [first] = groups;
  if (!first) {
    void QVAlerts.showAlert(strings.errors.invalidGroups, 'No groups are available at this time');
    return undefined;
  }
  if (appStore().getState().util.isFirstTimeRegisteredUser) return () => welcome(first);
  return () => markNew(groups);
}

let running: Refresh | undefined;

/** Brings the list of groups up to date. Who asks while it runs gets the same answer. */
export function refreshGroups(): Refresh {
  if (running) return running;
  const session = currentSession();
  const listing = list();
  const refresh: Refresh = {
    listed: listing.then(
      () => {},
      () => {},
    ),
    done: listing
      .then((mark) => mark?.())
      .catch((failure: unknown) => {
        if (session === currentSession()) onFailure(failure);
      })
      .finally(() => {
        if (running === refresh) running = undefined;
      }),
  };
  running = refresh;
  return refresh;
}

onSessionEnd(() => {
  running = undefined;
  setWelcomeNew(false);
});
