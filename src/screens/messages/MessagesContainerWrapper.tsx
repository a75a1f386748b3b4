/*
 * Connects the messages tab to the store: it passes the visible conversations, the header and the
 * empty state to the list, and maps taps to actions. Each focus starts a refresh and lets failed
 * partner names be requested again, and each change of `user.messages` triggers the loading of
 * names. App events can remount the list or briefly replace it with a spinner. The empty state
 * observes the loading status by itself.
 */
import { useFocusEffect, useScrollToTop } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { View, type FlatList } from 'react-native';
import { ProfileHint } from '@/components/hints/ProfileHint';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { Delayed } from '@/components/states/Delayed';
import { FailedPage } from '@/components/states/PageNotice';
import { notificationEventBus, useAppEvent } from '@/platform/eventBus';
import { useObservable } from '@/platform/observable';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { conversationsStatus } from '@/services/conversations/conversations';
import { loadPartnerNames } from '@/services/conversations/loadPartnerNames';
import { getVisibleConversations } from '@/services/conversations/listFlags';
import { goTo } from '@/services/navigation/goTo';
import { useActions, useAppSelector, type GroupChannel } from '@/store';
import { ConversationsSkeleton } from './ConversationsSkeleton';
import { MatchingHeader } from './MatchingHeader';
import { MessagesList } from './MessagesList';
import { NoConversations } from './NoConversations';
import { setDailyMatch } from './setDailyMatch';
import {
  completeProfile,
  openConversation,
  openMatch,
  refresh,
  removeConversation,
  openPhoneVerification,
} from './messagesActions';

/** After this time, an error replaces the loading state. */
const LOADING_TIMEOUT_MS = 15_000;
/** How long a spinner replaces the list while a push notification opens the chat with today's match. */
const PLACEHOLDER_MS = 400;

const openGuidelines = (url: string) =>
  goTo('WebBrowser', { title: strings.messages.guidelines, url });

/** Whether to hide the list while a push notification opens the chat with today's match. */
function useIsListHidden(): boolean {
  const [isHidden, setIsHidden] = useState(false);
  useAppEvent('APP_EVENT', ({ link, payload }) => {
    const { loadTodaysMatchUser } = (payload ?? {}) as { loadTodaysMatchUser?: boolean };
    if (link === appEvents.CHAT_SCREEN_FROM_PUSH && loadTodaysMatchUser) setIsHidden(true);
  });
  // Runs only when `isHidden` changes, so a second event doesn't extend the wait: with events at 0
  // and 300 ms, the list still returns at about 400 ms. The cleanup stops the timer on unmount.
  useEffect(() => {
    if (!isHidden) return undefined;
    const timer = setTimeout(() => setIsHidden(false), PLACEHOLDER_MS);
    return () => clearTimeout(timer);
  }, [isHidden]);
  return isHidden;
}

/** Shown instead of the conversations if there are none. */
function EmptyList({ isUnverified }: { isUnverified: boolean }) {
  const status = useObservable(conversationsStatus);
  const failedPage = <FailedPage onRetry={() => void refresh()} />;
  if (status === 'failed') return failedPage;
  // The skeleton is the fallback until 15 seconds have passed; then the page with the retry button
  // replaces it, even though the status is still 'loading'. The skeleton has its own delay of 300
  // ms.
  if (status === 'loading') {
    return (
      <Delayed delayMs={LOADING_TIMEOUT_MS} fallback={<ConversationsSkeleton />}>
        {failedPage}
      </Delayed>
    );
  }
  // Unverified members get nothing here, because the header already shows them a text for this
  // case.
  return isUnverified ? null : <NoConversations onPressGroups={() => goTo('GroupsStack')} />;
}

/** The messages tab. */
export function MessagesContainerWrapper() {
  const styles = useStyles();
  const list = useRef<FlatList<GroupChannel>>(null);
  const user = useAppSelector((state) => state.user);
  const adExclusionValues = useAppSelector(({ util }) => util.adExclusionValues);
  const { addAdExclusionValue } = useActions();
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Set at the first focus and not reset, so ads are held back only until the tab has been opened
  // once.
  const [wasFocused, setWasFocused] = useState(false);
  const [listKey, setListKey] = useState(0);
  /**
   * URLs of conversations with members whose names couldn't be loaded. They are skipped until the screen gets the focus again, so that
   * not every new message repeats the failed requests.
   */
  const failedNames = useRef(new Set<string>());
  const isListHidden = useIsListHidden();
  useScrollToTop(list);
  useAppEvent('EVENT_REFRESH_MESSAGES_LIST', () => setListKey(listKey + 1)); // remounts the list

  useFocusEffect(
    useCallback(() => {
      setWasFocused(true);
      // Clearing the set doesn't request the names by itself. They are tried again when
      // `user.messages` next changes, for instance through the refresh below.
      failedNames.current.clear();
      void refresh();
      // Enables the header's notifications button again: question screens may have disabled the buttons of all headers.
      notificationEventBus.trigger(
        'EVENT_UPDATE_NAV_BAR_BUTTON',
        false,
        constants.NOTIFICATIONS_MENU_ID,
      );
    }, []),
  );
  // `void` discards the result, because React expects an effect to return a cleanup function or
  // nothing. Each call gets the same set, so its entries last from one call to the next.
  useEffect(() => void loadPartnerNames(failedNames.current), [user.messages]);

  async function handlePullToRefresh() {
    setIsRefreshing(true);
    await refresh(true);
    setIsRefreshing(false);
  }

  // This return comes after all hooks, so that their order stays the same. The list is unmounted
  // meanwhile and mounts anew afterwards.
  if (isListHidden) {
    return (
      <View style={styles.page}>
        <QVSpinner visible />
      </View>
    );
  }
  // The header's `hasConversations` is based on this filtered list, so a member whose
  // conversations are all filtered out gets the wording for none.
  const conversations = getVisibleConversations(user);
  return (
    <View style={styles.page}>
      <MessagesList
        key={listKey}
        ref={list}
        conversations={conversations}
        user={user}
        header={
          <MatchingHeader
            user={user}
            hasConversations={conversations.length > 0}
            onPressLearnMore={openGuidelines}
            onMatchTogglePress={(on) => void setDailyMatch(on)}
            onPressVerify={openPhoneVerification}
            onPressCompleteProfile={completeProfile}
            onPressMatch={openMatch}
          />
        }
        empty={
          <EmptyList
            isUnverified={user.permissions.roleName === constants.ROLE_NAME_UNVERIFIED_USER}
          />
        }
        showAds={wasFocused}
        adExclusionValues={adExclusionValues}
        onAddAdExclusion={(value) => void addAdExclusionValue(value)}
        refreshing={isRefreshing}
        onRefresh={() => void handlePullToRefresh()}
        onPressMessage={openConversation}
        onPressDeleteMessage={(channel) => void removeConversation(channel)}
      />
      <ProfileHint />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
