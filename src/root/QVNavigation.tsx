import { NavigationContainer, type NavigationAction } from '@react-navigation/native';
import { useRef } from 'react';
import { useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { goPending, navigationRef, open } from '@/services/navigation/goTo';
import { actions, member } from '@/services/session/appStore';
import { AppContainer } from './AppContainer';
import { linking } from './linking';
import { navigationThemes } from './navigationThemes';

/** Going to these doesn't bring the question about ad tracking nearer. */
const uncounted = ['GroupThreadContainer', 'PushOptInModal', 'YourProfileModal'];

const currentRoute = () => navigationRef.getCurrentRoute()?.name;

/** A screen may ask for any other by its name alone. */
function openByName({ type, payload }: NavigationAction): void {
  const target = payload as { name?: string; params?: object } | undefined;
  if (type === 'NAVIGATE' && target?.name) open(target.name, target.params);
}

/** The one tree that holds every screen. */
export function QVNavigation() {
  const lastRoute = useRef<string>(undefined);

  const onReady = () => {
    lastRoute.current = currentRoute();
    goPending();
  };
  const onStateChange = () => {
    const route = currentRoute();
    if (route && route !== lastRoute.current && !uncounted.includes(route) && member().isLoggedIn) {
      void actions().incrementAdTrackingModalCounter();
    }
    lastRoute.current = route;
    goPending();
  };

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={navigationThemes[useTheme()]}
      linking={linking}
      documentTitle={{ formatter: (options) => options?.title ?? strings.appName }}
      onReady={onReady}
      onStateChange={onStateChange}
      onUnhandledAction={openByName}
    >
      <AppContainer />
    </NavigationContainer>
  );
}
