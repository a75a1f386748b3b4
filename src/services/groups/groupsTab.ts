import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { appStore, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';

let views = 0;
onSessionEnd(() => {
  views = 0;
});

/** Reports that the member came to the list of groups. */
export function countGroupsView(): void {
  const { groups } = appStore().getState().community;
  QVAnalytics.event(analyticsEvents.GROUPS.GROUPS_VIEWED, {
    NmbrGrpsTaggedNew: groups.filter(({ hasNew }) => hasNew).length,
  });
  QVFirebaseAnalytics.trackScreenView(analyticsEvents.GROUPS_LIST_SCREEN);
  views++;
  showProfileHintForReturningUser(views, member()).catch((failure: unknown) =>
    console.warn('Hint', failure),
  );
}

/** Brings the list of groups to the front. */
export function showGroupsTab(): void {
  if (navigationRef.getCurrentRoute()?.name === constants.GROUPS_TAB_STACK_NAME) return;
  goTo('GroupsStack');
  countGroupsView();
}
