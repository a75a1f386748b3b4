/*
 * Turns the link of an app event into a single action: opening a screen, the drawer or the store
 * review prompt, or going back. Web addresses are handled first and never reach the link targets.
 * Other links are split at the slashes: the first segment picks the branch, and a profile link
 * passes on its further segments. A link that matches no branch does nothing.
 */
import { DrawerActions } from '@react-navigation/native';
import type { AppEvent } from '@/platform/eventBus';
import { askForReview } from '@/platform/storeReview';
import { appEvents } from '@/resources/appEvents';
import { linkSource } from '@/services/links/linkSource';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { actions } from '@/services/session/appStore';

/** Lets what the link came from close first. */
const BROWSER_DELAY = 50;

/** The own profile follows the link when it opens. */
function openOwnProfile(link: string): void {
  actions().setInitialDeepLink(link);
  goTo('YourProfileModal');
}

/**
 * For "profile/9/email-digest", `userId` is "9" and `from` is "email-digest", which `linkSource`
 * turns into its analytics name. A link without an ID opens nothing.
 */
function openProfile(userId: string | undefined, from?: string): void {
  if (!userId) return;
  goTo('ProfileContainer', {
    from: linkSource(from),
    userId,
    showMessageButton: true,
    previousComponents: ['COMPONENT_FEED'],
  });
}

/** One step, however many screens answer the event. */
function goBackOnce(): void {
  // Calls in the same run all note the same key before a microtask runs. Once the first has gone
  // back, the others find a different key and stay put.
  const page = () => navigationRef.getCurrentRoute()?.key;
  const before = page();
  queueMicrotask(() => {
    if (page() === before && navigationRef.canGoBack()) navigationRef.goBack();
  });
}

interface PodcastLink {
  item?: object;
  from?: string;
}

/** Follows the in-app links that belong to no single screen. Web pages are left to the tab in front. */
export function followLink({ link = '', payload }: AppEvent, isTabInFront: boolean): void {
  // Must come before the split, which would cut a URL at its slashes.
  if (/https?:\/\//.test(link)) {
    if (isTabInFront) setTimeout(() => goTo('WebBrowser', { url: link }), BROWSER_DELAY);
    return;
  }
  const [target, ...details] = link.split('/');
  // Compares the whole link, since this constant has several segments and could never equal
  // `target`.
  if (link === appEvents.PROFILE_MORE_INFO_RELATIONSHIP) openOwnProfile(link);
  else if (target === appEvents.EDIT_PROFILE || target === appEvents.SETTINGS) openOwnProfile(link);
  else if (target === appEvents.PROFILE) openProfile(...(details as [string?, string?]));
  else if (target === appEvents.APP_REVIEW) {
    askForReview().catch((failure: unknown) => console.warn('No review was asked for', failure));
  } else if (target === appEvents.GO_BACK) goBackOnce();
  else if (target === appEvents.YOUR_PROFILE) navigationRef.dispatch(DrawerActions.openDrawer());
  else if (target === appEvents.SHOW_ALL_PODCASTS_SCREEN) goTo('DiscoverAllPodcastsContainer');
  else if (target === appEvents.SHOW_PODCAST_DETAIL) {
    const { item, from }: PodcastLink = payload ?? {};
    goTo('PodcastDetailContainer', {
      item,
      previousComponent: from,
    });
  }
}
