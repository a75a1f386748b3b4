import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { UsernameChangedNotice } from '@/components/overlays/UsernameChangedNotice';
import { chatClient } from '@/platform/chat';
import { deviceStore } from '@/platform/stores/deviceStore';
import { useAppEvent } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVAudio } from '@/services/audio/QVAudio';
import { followGroupLink } from '@/services/groups/followGroupLink';
import { enrollMFA } from '@/services/homeEvents/enrollMFA';
import { followHomeLink } from '@/services/homeEvents/followHomeLink';
import { followLink } from '@/services/homeEvents/followLink';
import { reportMatchStatus } from '@/services/homeEvents/reportMatchStatus';
import { reportStart } from '@/services/homeEvents/reportStart';
import { watchChat } from '@/services/homeEvents/watchChat';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { goTo } from '@/services/navigation/goTo';
import { QVAppState } from '@/services/network/QVAppState';
import { useRetries } from '@/services/network/useRetries';
import { convertUserToQuorvaneData } from '@/services/questions/userRequest';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';

/** Lets the home page settle first. */
const OFFER_DELAY = 500;

const log = (failure: unknown) => console.log('HomeEventHub', failure);

/** Once on each device, to a member whose phone shows no pushes. */
async function offerPushes(): Promise<void> {
  const { osPushPermissions } = member().settings;
  if (osPushPermissions || (await deviceStore.getItem(constants.PUSH_OPT_IN_SHOWN)) !== null)
    return;
  goTo('PushOptInModal');
  await deviceStore.setItem(constants.PUSH_OPT_IN_SHOWN, 'true');
}

async function followLaunchLink(): Promise<void> {
  const link = await QVDeepLinks.getInitialDeepLink();
  if (!link) return;
  console.log('The app was opened by', link);
  await QVDeepLinks.handleDeepLink(link);
}

/** Takes care of what belongs to no single screen while a member is signed in. */
export function HomeEventHub() {
  const user = useAppSelector((state) => state.user);
  const {
    clearOnlineUsers,
    fetchTodaysMatch,
    setUserProfile,
    updateUnseenNotificationCount,
    updateUserProfile,
  } = useActions();
  const retries = useRetries();
  const [isLoading, setIsLoading] = useState(false);
  const [isNoticeHidden, setIsNoticeHidden] = useState(false);
  const isHere = useRef(true);
  /** Links to web pages are the hub's until a tab is chosen. */
  const isTabInFront = useRef(true);

  /** Nothing on the page in front waits for it. */
  async function loadMatch(withOnlineUsers: boolean) {
    try {
      await fetchTodaysMatch(user.oauthId, user.auth, withOnlineUsers);
    } catch (failure) {
      console.log('ERROR: fetchTodaysMatch', failure);
      retries.keep('match', () => void loadMatch(withOnlineUsers));
      return;
    }
    await new Promise((resolve) => setTimeout(resolve, OFFER_DELAY));
    if (isHere.current) offerPushes().catch(log);
  }

  async function enroll() {
    setIsLoading(true);
    try {
      await enrollMFA();
      setIsLoading(false);
    } catch (failure) {
      QVErrorTracker.notify(failure);
      setIsLoading(false);
      void QVAlerts.showAlert(strings.errors.logout, strings.labels.tryAgain);
    }
  }

  const onStart = useEffectEvent(() => void loadMatch(true));
  const onEnrollMFA = useEffectEvent(() => void enroll());

  useEffect(() => {
    isHere.current = true;
    followLaunchLink().catch((failure: unknown) => QVErrorTracker.notify(failure));
    void clearOnlineUsers();
    const ends = [
      QVDeepLinks.initDeepLinkListener(() => onEnrollMFA()),
      watchChat(),
      QVAppState.initialize(),
      reportStart(),
    ];
    onStart();
    return () => {
      isHere.current = false;
      for (const end of ends) end();
    };
  }, [clearOnlineUsers]);

  useAppEvent('APP_MOVED_TO_FOREGROUND', () => {
    const client = chatClient();
    client.setForegroundState();
    if (client.connectionState !== 'OPEN') client.reconnect();
    QVAudio.saveCurrentPodcastPosition();
    reportMatchStatus();
    void updateUnseenNotificationCount();
  });
  useAppEvent('APP_MOVED_TO_BACKGROUND', () => {
    chatClient().setBackgroundState();
    QVAudio.saveCurrentPodcastPosition();
  });
  useAppEvent('APP_EVENT', followGroupLink);
  useAppEvent('APP_EVENT', followHomeLink);
  useAppEvent('APP_EVENT', (event) => {
    switch (event.link?.split('/')[0]) {
      case appEvents.COMMUNITY_SCREEN:
      case appEvents.TODAYS_MATCH:
        isTabInFront.current = true;
        break;
      case appEvents.BOTTOM_TAB_SELECTED:
        isTabInFront.current = event.payload === appEvents.MEMBERS_TAB_SELECTED;
        break;
      case appEvents.REFRESH_TODAYS_MATCH:
        void loadMatch(false);
        break;
      case appEvents.REFRESH_YOUR_PROFILE:
        setIsNoticeHidden(true);
        break;
      case appEvents.UPDATE_PODCAST_PLAYBACK_INFO:
        QVAudio.saveCurrentPodcastPosition();
        break;
      default:
        followLink(event, isTabInFront.current);
    }
  });

  async function acceptUsername() {
    setIsNoticeHidden(true);
    try {
      await updateUserProfile(await convertUserToQuorvaneData(user));
      await setUserProfile({ displayNameMigrated: false });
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
