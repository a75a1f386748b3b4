import { useEffect } from 'react';
import { AppState } from 'react-native';
import { AppDrawer } from '@/navigation/AppDrawer';
import { WelcomeStack } from '@/navigation/welcomeStack';
import { resumeDeletingUnwantedPosts } from '@/navigation/screens';
import { useRetries, type Retries } from '@/services/network/useRetries';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { actions, member } from '@/services/session/appStore';
import { checkSession } from '@/services/session/initializeSession';
import { useAppSelector } from '@/store';
import { currentSession } from '@/store/session';

/** Delay before unwanted posts are deleted. The home feed has usually loaded by then. */
const CLEAN_UP_DELAY_MS = 5000;

async function loadGroups(retries: Retries): Promise<void> {
  const session = currentSession();
  try {
    const groups = await actions().fetchGroups();
    const isCurrentSession = member().isLoggedIn && session === currentSession();
    if (isCurrentSession) await actions().setGroups(groups);
  } catch (failure) {
    console.warn('loadGroups', failure);
    retries.add('groups', () => void loadGroups(retries));
  }
}

async function cleanUpPosts(retries: Retries): Promise<void> {
  try {
    await resumeDeletingUnwantedPosts();
  } catch (failure) {
    console.warn('cleanUpPosts', failure);
    retries.add('posts', () => void cleanUpPosts(retries));
  }
}

async function startPushes(): Promise<void> {
  const { initialize, subscribeToNotificationOpens, processOpenedNotification } =
    PushNotificationService;
  await initialize();
  await subscribeToNotificationOpens(processOpenedNotification);
  await PushNotificationService.consumePushNotificationQueue();
}

/**
 * Signs the member out if the back end has ended the session. Otherwise reloads their profile, because it may have changed on
 * another device or in another tab, for example the block list.
 */
async function refreshProfile(): Promise<void> {
  await checkSession();
  if (!member().isLoggedIn) return;
  await actions()
    .fetchMyProfile()
    .catch((failure: unknown) => console.log('Failed to refresh the profile', failure));
}

/** Runs when the app returns to the foreground: the member may have tapped a push or changed the push permission. */
async function onForeground(): Promise<void> {
  void refreshProfile();
  await PushNotificationService.syncOsPushPermission();
  await PushNotificationService.consumePushNotificationQueue();
}

/** Shows the signed-in or signed-out navigator. Signing in and out only changes the store, never navigates. */
export function AppContainer() {
  const isLoggedIn = useAppSelector(({ user }) => user.isLoggedIn);
  const retries = useRetries();

  useEffect(() => {
    if (!isLoggedIn) return undefined;
    void loadGroups(retries);
    void startPushes();
    const timer = setTimeout(() => void cleanUpPosts(retries), CLEAN_UP_DELAY_MS);
    let wasInactive = false;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' && wasInactive) void onForeground();
      wasInactive = state !== 'active';
    });
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, [isLoggedIn, retries]);

  return isLoggedIn ? <AppDrawer /> : <WelcomeStack />;
}
