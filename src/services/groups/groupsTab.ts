import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { appStore, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';

let viewCount = 0;
onSessionEnd(() => {
  viewCount = 0;
});

/** Reports a view of the list of groups to analytics. Returning members may see a hint about their profile. */
export function trackGroupsView(): void {
  const { groups } = appStore().getState().community;
  QVAnalytics.event(analyticsEvents.GROUPS.GROUPS_VIEWED, {
    NmbrGrpsTaggedNew: groups.filter(({ hasNew }) => hasNew).length,
  });
  QVFirebaseAnalytics.trackScreenView(analyticsEvents.GROUPS_LIST_SCREEN);
  viewCount++;
  showProfileHintForReturningUser(viewCount, member()).catch((failure: unknown) =>
    console.warn('Hint', failure),
  );
}

/** Opens the list of groups, unless it is already in front. */
export function showGroupsTab(): void {
  if (navigationRef.getCurrentRoute()?.name === constants.GROUPS_TAB_STACK_NAME) return;
  goTo('GroupsStack');
  trackGroupsView();
}
