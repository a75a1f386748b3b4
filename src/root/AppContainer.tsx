import { useEffect } from 'react';
import { AppState } from 'react-native';
import { AppDrawer } from '@/navigation/AppDrawer';
import { WelcomeStack } from '@/navigation/welcomeStack';
import { withdrawGivenUp } from '@/screens/postToGroup/published';
import { useRetries, type Retries } from '@/services/network/useRetries';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { actions, member } from '@/services/session/appStore';
import { checkSession } from '@/services/session/openSession';
import { useAppSelector } from '@/store';
import { currentSession } from '@/store/session';

async function loadGroups(retries: Retries): Promise<void> {
  const session = currentSession();
  try {
    const groups = await actions().fetchGroups();
    const isTheirs = member().isLoggedIn && session === currentSession();
    if (isTheirs) await actions().setGroups(groups);
  } catch (failure) {
    console.warn('loadGroups', failure);
    retries.keep('groups', () => void loadGroups(retries));
  }
}

async function startPushes(): Promise<void> {
  const { initialize, subscribeToNotificationOpens, processOpenedNotification } =
    PushNotificationService;
  await initialize();
  await subscribeToNotificationOpens(processOpenedNotification);
  await PushNotificationService.consumePushNotificationQueue();
}

/** What the member has done on another device or in another tab holds here as well: whom they have blocked, for one. */
async function readRecord(): Promise<void> {
  await checkSession();
  if (!member().isLoggedIn) return;
  await actions()
    .fetchMyProfile()
    .catch((failure: unknown) => console.log('The record was not read', failure));
}

/** The member may have tapped a push meanwhile, or changed what the system lets the app do. */
async function comeBack(): Promise<void> {
  void readRecord();
  await PushNotificationService.syncOsPushPermission();
  await PushNotificationService.consumePushNotificationQueue();
}

/** The welcome screens or the member's: signing in and out switches them through the store alone. */
export function AppContainer() {
  const isLoggedIn = useAppSelector(({ user }) => user.isLoggedIn);
  const retries = useRetries();

  useEffect(() => {
    if (!isLoggedIn) return undefined;
    void loadGroups(retries);
    void startPushes();
    void withdrawGivenUp();
    let wasAway = false;
    const watch = AppState.addEventListener('change', (state) => {
      if (state === 'active' && wasAway) void comeBack();
      wasAway = state !== 'active';
    });
    return () => watch.remove();
  }, [isLoggedIn, retries]);

  return isLoggedIn ? <AppDrawer /> : <WelcomeStack />;
}
