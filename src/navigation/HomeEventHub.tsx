import { useEffect, useEffectEvent, useState } from 'react';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { UsernameChangedNotice } from '@/components/overlays/UsernameChangedNotice';
import { pause } from '@/platform/pause';
import { useIsMounted } from '@/platform/useIsMounted';
import { chatClient } from '@/platform/chat';
import { push } from '@/platform/push';
import { isPickingPhoto } from '@/platform/photos/pickPhoto';
import { deviceStore } from '@/platform/stores/deviceStore';
import { useAppEvent } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';
import { trackMessagesView } from '@/services/conversations/trackMessagesView';
import { watchConversations } from '@/services/conversations/watchConversations';
import { trackGroupsView } from '@/services/groups/groupsTab';
import { logOutToEnrollMFA } from '@/services/homeEvents/logOutToEnrollMFA';
import { trackMatchStatus } from '@/services/homeEvents/trackMatchStatus';
import { trackAppStart } from '@/services/homeEvents/trackAppStart';
import { watchChat } from '@/services/homeEvents/watchChat';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { goTo } from '@/services/navigation/goTo';
import { openOnPage } from '@/services/navigation/openOnPage';
import { QVAppState } from '@/services/network/QVAppState';
import { useRetries } from '@/services/network/useRetries';
import { saveAnswers } from '@/services/questions/saveAnswers';
import { member } from '@/services/session/appStore';
import { useActions, useMember } from '@/store';

/** Lets the home screen settle before the push opt-in opens. */
const PUSH_OPT_IN_DELAY_MS = 500;

/** Tracks in analytics when a tab is opened from home. Keys are the events of the tabs. */
const tabViewTrackers: Partial<Record<string, () => void>> = {
  [appEvents.GROUPS_TAB_SELECTED]: trackGroupsView,
  [appEvents.MESSAGES_TAB_SELECTED]: () => trackMessagesView(),
};

const log = (failure: unknown) => console.log('HomeEventHub', failure);

/** Shows the push opt-in if pushes aren't permitted, once per device. */
async function showPushOptIn(): Promise<void> {
  const { osPushPermissions } = member().settings;
  if (!push.isSupported || osPushPermissions) return;
  if ((await deviceStore.getItem(constants.PUSH_OPT_IN_SHOWN)) !== null) return;
  goTo('PushOptInModal');
  await deviceStore.setItem(constants.PUSH_OPT_IN_SHOWN, 'true');
}

async function openLaunchLink(): Promise<void> {
  const link = await QVDeepLinks.getInitialDeepLink();
  if (link) await QVDeepLinks.handleDeepLink(link);
}

/** App-wide event handlers of a signed-in member: links, chat connection, today's match, notice about a changed username. */
export function HomeEventHub() {
  const user = useMember('displayName', 'displayNameMigrated', 'oldDisplayName', 'photos');
  const { clearOnlineUsers, fetchTodaysMatch, setUserProfile, updateUnseenNotificationCount } =
    useActions();
  const retries = useRetries();
  const [isLoading, setIsLoading] = useState(false);
  const [isNoticeHidden, setIsNoticeHidden] = useState(false);
  const isMounted = useIsMounted();

  /**
   * Loads today's match, then shows the push opt-in. Errors aren't shown, because no visible screen depends on the match. Loading
   * is retried later instead.
   */
  async function loadMatch(withOnlineUsers: boolean) {
    try {
      const { oauthId, auth } = member();
      await fetchTodaysMatch(oauthId, auth, withOnlineUsers);
    } catch (failure) {
      console.log('ERROR: fetchTodaysMatch', failure);
      retries.add('match', () => void loadMatch(withOnlineUsers));
      return;
    }
    await pause(PUSH_OPT_IN_DELAY_MS);
    if (isMounted()) openOnPage(() => showPushOptIn().catch(log));
  }

  /** Signs the member out, because the second factor is set up during the next sign-in. */
  async function enrollMFA() {
    setIsLoading(true);
    try {
      await logOutToEnrollMFA();
      setIsLoading(false);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      setIsLoading(false);
      void QVAlerts.showAlert(strings.errors.logout, strings.labels.tryAgain);
    }
  }

  const onStart = useEffectEvent(() => void loadMatch(true));
  const onEnrollMFA = useEffectEvent(() => void enrollMFA());

  useEffect(() => {
    openLaunchLink().catch((failure: unknown) => QVErrorTracker.notify(failure));
    void clearOnlineUsers(); // restored from the last run: `fetchTodaysMatch` would append to them
    const cleanups = [
      QVDeepLinks.initDeepLinkListener(() => onEnrollMFA()),
      watchChat(),
      watchConversations(),
      QVAppState.initialize(),
      trackAppStart(retries),
    ];
    // If the previous session ended in the background, the chat client doesn't know that the app is in the foreground again.
    const chat = chatClient();
    if (QVAppState.isForeground() && chat.connectionState !== 'OPEN') chat.setForegroundState();
    onStart();
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [clearOnlineUsers, retries]);

  useAppEvent('APP_MOVED_TO_FOREGROUND', () => {
    const client = chatClient();
    client.setForegroundState();
    if (client.connectionState !== 'OPEN') client.reconnect();
    getLoadedPlayer()?.saveCurrentPodcastPosition();
    trackMatchStatus();
    void updateUnseenNotificationCount();
  });
  useAppEvent('APP_MOVED_TO_BACKGROUND', () => {
    if (!isPickingPhoto()) chatClient().setBackgroundState();
    getLoadedPlayer()?.saveCurrentPodcastPosition();
  });
  useAppEvent('APP_EVENT', ({ link, payload }) => {
    if (link === appEvents.REFRESH_TODAYS_MATCH) void loadMatch(false);
    else if (link === appEvents.REFRESH_YOUR_PROFILE) setIsNoticeHidden(true); // saving the profile accepts the username
    else if (link === appEvents.UPDATE_PODCAST_PLAYBACK_INFO)
      getLoadedPlayer()?.saveCurrentPodcastPosition();
    else if (link === appEvents.BOTTOM_TAB_ROOT_SELECTED) tabViewTrackers[payload as string]?.();
  });

  async function acceptUsername() {
    setIsNoticeHidden(true);
    try {
      // Every update of the profile accepts the new username at the back end.
      if (await saveAnswers({})) await setUserProfile({ displayNameMigrated: false });
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
  }

  function changeUsername() {
    setIsNoticeHidden(true);
    goTo('EditProfileModal', { focusDisplayName: true });
  }

  return (
    <>
      {user.displayNameMigrated && (
        <UsernameChangedNotice
          isVisible={!isNoticeHidden}
          user={user}
          hide={() => void acceptUsername()}
          onPressChange={changeUsername}
        />
      )}
      <QVSpinner visible={isLoading} />
    </>
  );
}
