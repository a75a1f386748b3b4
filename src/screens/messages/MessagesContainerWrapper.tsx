import { useFocusEffect, useScrollToTop } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { View, type FlatList } from 'react-native';
import { ProfileHint } from '@/components/hints/ProfileHint';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { Later } from '@/components/states/Later';
import { FailedPage } from '@/components/states/PageNotice';
import { notificationEventBus, useAppEvent } from '@/platform/eventBus';
import { useObservable } from '@/platform/observable';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { listStatus } from '@/services/conversations/conversations';
import { learnNames } from '@/services/conversations/learnNames';
import { listedConversations } from '@/services/conversations/marks';
import { goTo } from '@/services/navigation/goTo';
import { useActions, useAppSelector, type GroupChannel } from '@/store';
import { ConversationShapes } from './ConversationShapes';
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
  verify,
} from './steps';

/** A list that hasn't come by then won't come by itself. */
const PATIENCE = 15_000;
/** A push has led on to today's match by then. */
const PLACEHOLDER_TIME = 400;

const openGuidelines = (url: string) =>
  goTo('WebBrowser', { title: strings.messages.guidelines, url });

/** While a push leads on to today's match, the list underneath isn't worth a look. */
function usePlaceholder(): boolean {
  const [isShown, setIsShown] = useState(false);
  useAppEvent('APP_EVENT', ({ link, payload }) => {
    const { loadTodaysMatchUser } = (payload ?? {}) as { loadTodaysMatchUser?: boolean };
    if (link === appEvents.CHAT_SCREEN_FROM_PUSH && loadTodaysMatchUser) setIsShown(true);
  });
  useEffect(() => {
    if (!isShown) return undefined;
    const timer = setTimeout(() => setIsShown(false), PLACEHOLDER_TIME);
    return () => clearTimeout(timer);
  }, [isShown]);
  return isShown;
}

/** What stands in the place of the conversations. */
function NoRows({ isUnverified }: { isUnverified: boolean }) {
  const status = useObservable(listStatus);
  const failed = <FailedPage onRetry={() => void refresh()} />;
  if (status === 'failed') return failed;
  if (status === 'loading') {
    return (
      <Later after={PATIENCE} meanwhile={<ConversationShapes />}>
        {failed}
      </Later>
    );
  }
  return isUnverified ? null : <NoConversations onPressGroups={() => goTo('GroupsStack')} />;
}

/** The messages tab. */
export function MessagesContainerWrapper() {
  const styles = useStyles();
  const list = useRef<FlatList<GroupChannel>>(null);
  const user = useAppSelector((state) => state.user);
  const adExclusionValues = useAppSelector(({ util }) => util.adExclusionValues);
  const { addAdExclusionValue } = useActions();
  const [isPulled, setIsPulled] = useState(false);
  const [wasInFront, setWasInFront] = useState(false);
  const [listKey, setListKey] = useState(0);
  const unreadNames = useRef(new Set<string>());
  const isCovered = usePlaceholder();
  useScrollToTop(list);
  useAppEvent('EVENT_REFRESH_MESSAGES_LIST', () => setListKey(listKey + 1));

  useFocusEffect(
    useCallback(() => {
      setWasInFront(true);
      unreadNames.current.clear();
      void refresh();
      // A question page may have left the buttons of all headers switched off.
      notificationEventBus.trigger(
        'EVENT_UPDATE_NAV_BAR_BUTTON',
        false,
        constants.NOTIFICATIONS_MENU_ID,
      );
    }, []),
  );
  useEffect(() => void learnNames(unreadNames.current), [user.messages]);

  async function pull() {
    setIsPulled(true);
    await refresh(true);
    setIsPulled(false);
  }

  if (isCovered) {
    return (
      <View style={styles.page}>
        <QVSpinner visible />
      </View>
    );
  }
  const conversations = listedConversations(user);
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
            onPressVerify={verify}
            onPressCompleteProfile={completeProfile}
            onPressMatch={openMatch}
          />
        }
        empty={
          <NoRows
            isUnverified={user.permissions.roleName === constants.ROLE_NAME_UNVERIFIED_USER}
          />
        }
        showAds={wasInFront}
        adExclusionValues={adExclusionValues}
        onAddAdExclusion={(value) => void addAdExclusionValue(value)}
        refreshing={isPulled}
        onRefresh={() => void pull()}
        onPressMessage={openConversation}
        onPressDeleteMessage={(channel) => void removeConversation(channel)}
      />
      <ProfileHint />
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
