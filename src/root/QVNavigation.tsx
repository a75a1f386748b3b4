import { NavigationContainer, type NavigationAction } from '@react-navigation/native';
import { useRef } from 'react';
import { datadog } from '@/platform/collector/datadog';
import { useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { goPending, navigationRef, open, setHomes } from '@/services/navigation/goTo';
import { actions, member } from '@/services/session/appStore';
import { endAttempt } from '@/store/attempt';
import { AppContainer } from './AppContainer';
import { homes } from './homes';
import { linking } from './linking';
import { navigationThemes } from './navigationThemes';

setHomes(homes);

/** Going to these doesn't bring the question about ad tracking nearer. */
const uncounted = ['GroupThreadContainer', 'PushOptInModal', 'YourProfileModal'];

/** A screen may ask for any other by its name alone. */
function openByName({ type, payload }: NavigationAction): void {
  const target = payload as { name?: string; params?: object } | undefined;
  if (type === 'NAVIGATE' && target?.name) open(target.name, target.params);
}

/** The one tree that holds every screen. */
export function QVNavigation() {
  const lastRoute = useRef<string>(undefined);
  const lastPage = useRef<string>(undefined);

  const onStateChange = () => {
    const { key, name: route } = navigationRef.getCurrentRoute() ?? {};
    if (key !== lastPage.current) endAttempt();
    lastPage.current = key;
    const isFirst = lastRoute.current === undefined;
    if (route && route !== lastRoute.current) {
      lastRoute.current = route;
      datadog.startView(route);
      if (!isFirst && !uncounted.includes(route) && member().isLoggedIn) {
        void actions().incrementAdTrackingModalCounter();
      }
    }
    goPending();
  };

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={navigationThemes[useTheme()]}
      linking={linking}
      documentTitle={{ formatter: (options) => options?.title || strings.appName }}
      onReady={onStateChange}
      onStateChange={onStateChange}
      onUnhandledAction={openByName}
    >
      <AppContainer />
    </NavigationContainer>
  );
}
