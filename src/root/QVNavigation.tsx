/*
 * Mounts the navigation container and reacts to every change of the focused screen.
 * `onStateChange` compares the focused route with the one kept in a ref, then handles
 * announcements and tracking, and finally starts navigation that had to wait. Importing the module
 * registers the route paths and the source of the focused page, so both are in place before the
 * first render.
 */
import { NavigationContainer, type NavigationAction } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { isDrawerOpen } from '@/services/navigation/drawerState';
import { announcePage } from '@/platform/announce';
import {
  ignoreDoublePressAfterPageChange,
  setFocusedPageSource,
} from '@/platform/browser/doublePress';
import { useSessionHistory } from '@/platform/browser/tabHistory';
import { datadog } from '@/platform/collector/datadog';
import { useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import {
  runPendingNavigation,
  navigationRef,
  openScreen,
  setRoutePaths,
} from '@/services/navigation/goTo';
import { openWaitingOverlays } from '@/services/navigation/openOnPage';
import { actions, member } from '@/services/session/appStore';
import { restoreSession } from '@/services/session/restoreSession';
import { useAppSelector } from '@/store';
import { cancelSignInAttempt } from '@/store/signInAttempt';
import { AppContainer } from './AppContainer';
import { routePaths } from './routePaths';
import { linking } from './linking';
import { navigationThemes } from './navigationThemes';

setRoutePaths(routePaths);
// An open drawer counts as a page of its own, although the focused route stays the same.
setFocusedPageSource(() => (isDrawerOpen() ? 'drawer' : navigationRef.getCurrentRoute()?.key));

/** The ad tracking prompt shows after the member has opened a number of screens. These screens don't count. */
const notCountedForAdTracking = ['GroupThreadContainer', 'PushOptInModal', 'YourProfileModal'];

/** Handles `navigation.navigate(name)` when the screen's own navigators don't contain that route. */
function openByName({ type, payload }: NavigationAction): void {
  // The payload has no precise type and may be missing, so the name is checked before use. Other
  // unhandled actions, such as going back on the first screen, are ignored.
  const target = payload as { name?: string; params?: object } | undefined;
  if (type === 'NAVIGATE' && target?.name) openScreen(target.name, target.params);
}

/**
 * Passed to `announcePage` as a function, so the title is read at the time of that call and not
 * when the state changes.
 */
function getCurrentTitle(): string | undefined {
  const options: { title?: string } | undefined = navigationRef.getCurrentOptions();
  return options?.title;
}

/** The app's only navigation container. */
export function QVNavigation() {
  // A ref, because updating it must not render again. The empty object means that no page was open
  // yet.
  const lastRoute = useRef<{ key?: string; name?: string }>({});
  const isHistoryReady = useSessionHistory(useAppSelector(({ user }) => user.isLoggedIn));
  const theme = navigationThemes[useTheme()];

  // Only at app start. The navigators below remount after a sign-in, when there is nothing to restore.
  useEffect(() => {
    void restoreSession();
  }, []);

  const onStateChange = () => {
    const previous = lastRoute.current;
    // There may be no current route, in which case key and name are undefined and no view is
    // started.
    const { key, name } = navigationRef.getCurrentRoute() ?? {};
    lastRoute.current = { key, name };
    ignoreDoublePressAfterPageChange();
    if (key !== previous.key) {
      cancelSignInAttempt(); // the user has left the page that started it
      // Browsers announce the first page themselves.
      if (previous.key || Platform.OS !== 'web') announcePage(getCurrentTitle);
    }
    // Compares names, not keys: going from one member's profile to another's is announced as a new
    // page, but neither starts a new view nor counts for the prompt.
    if (name && name !== previous.name) {
      datadog.startView(name);
      // Without a previous name this is the first page, which the member didn't open themselves.
      if (previous.name && !notCountedForAdTracking.includes(name) && member().isLoggedIn) {
        void actions().incrementAdTrackingModalCounter();
      }
    }
    // Comes last, because it can open another screen, which leads to another call of this
    // function. `onReady` also gets here, so navigation requested before the container was ready
    // isn't lost.
    runPendingNavigation();
    void openWaitingOverlays();
  };

  // Must stay below the hooks, whose order may not change between renders. The session restore
  // above starts even while nothing is rendered.
  if (!isHistoryReady) return null;
  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      linking={linking}
      documentTitle={{ formatter: (options) => options?.title || strings.appName }}
      onReady={onStateChange}
      onStateChange={onStateChange}
      onUnhandledAction={openByName}
    >
      <ErrorBoundary place="navigation" onRetry={() => navigationRef.resetRoot()}>
        <AppContainer />
      </ErrorBoundary>
    </NavigationContainer>
  );
}
