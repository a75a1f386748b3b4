import { NavigationContainer, type NavigationAction } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { notePage, setPageInFront } from '@/platform/browser/secondPress';
import { useOwnHistory } from '@/platform/browser/tabHistory';
import { datadog } from '@/platform/collector/datadog';
import { useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { goPending, navigationRef, open, setHomes } from '@/services/navigation/goTo';
import { actions, member } from '@/services/session/appStore';
import { restoreSession } from '@/services/session/restoreSession';
import { useAppSelector } from '@/store';
import { endAttempt } from '@/store/attempt';
import { AppContainer } from './AppContainer';
import { homes } from './homes';
import { linking } from './linking';
import { navigationThemes } from './navigationThemes';

setHomes(homes);
setPageInFront(() => navigationRef.getCurrentRoute()?.key);

/** Going to these doesn't bring the question about ad tracking nearer. */
const uncounted = ['GroupThreadContainer', 'PushOptInModal', 'YourProfileModal'];

/** A screen may ask for any other by its name alone. */
function openByName({ type, payload }: NavigationAction): void {
  const target = payload as { name?: string; params?: object } | undefined;
  if (type === 'NAVIGATE' && target?.name) open(target.name, target.params);
}

/** The one tree that holds every screen. */
export function QVNavigation() {
  const last = useRef<{ key?: string; name?: string }>({});
  const isReady = useOwnHistory(useAppSelector(({ user }) => user.isLoggedIn));
  const theme = navigationThemes[useTheme()];

  // Once at the start. What is below opens anew after a sign-in, and has nothing to restore then.
  useEffect(() => {
    void restoreSession();
  }, []);

  const onStateChange = () => {
    const former = last.current;
    const { key, name } = navigationRef.getCurrentRoute() ?? {};
    last.current = { key, name };
    notePage();
    if (key !== former.key) endAttempt();
    if (name && name !== former.name) {
      datadog.startView(name);
      if (former.name && !uncounted.includes(name) && member().isLoggedIn) {
        void actions().incrementAdTrackingModalCounter();
      }
    }
    goPending();
  };

  if (!isReady) return null;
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
      <FailureBoundary place="navigation" onRetry={() => navigationRef.resetRoot()}>
        <AppContainer />
      </FailureBoundary>
    </NavigationContainer>
  );
}
