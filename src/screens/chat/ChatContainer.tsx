import { useHeaderHeight } from '@react-navigation/elements';
import { CommonActions, useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { BackHandler, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { ChatHeaderTitle } from '@/components/chat/ChatHeaderTitle';
import { KeyboardAvoidingView } from '@/components/forms/keyboardViews';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from '@/components/pushOptIn/EnableNotificationsBar';
import { FailedPage } from '@/components/states/PageNotice';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { formatString, strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { addOpenChat } from '@/services/chat/openChats';
import { partnerIn } from '@/services/chat/chatId';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { closePage } from '@/services/navigation/closePage';
import { goTo } from '@/services/navigation/goTo';
import { useClosing } from '@/services/navigation/useClosing';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useAppSelector, useMember } from '@/store';
import { ClosedChat } from './ClosedChat';
import { Conversation, type ConversationHandle } from './Conversation';
import { useChatMenu } from './useChatMenu';
import { useChatRoom } from './useChatRoom';

const { alerts, labels, pushOptIn } = strings;
const { CHAT_SCREEN, ENABLE_NOTIFICATIONS_BAR } = analyticsEvents;
const { MATCH_REQUEST_PUSH_OPTIN } = constants;
/** The keyboard has gone by then. */
const KEYBOARD_TIME = 200;

type Props = ScreenProps<'ChatContainer'> | ScreenProps<'ChatContainerMessages'>;

/** A conversation with one other member. With somebody whom the member has blocked there is none. */
export function ChatContainer(props: Props) {
  const { blockedUserIds } = useMember('blockedUserIds');
  const partnerId = partnerIn(props.route);
  const isBlocked = partnerId === undefined ? undefined : blockedUserIds.includes(partnerId);
  useClosing(isBlocked);
  if (!isBlocked) return <Chat {...props} />;
  return <ClosedChat partnerId={partnerId} title={props.route.params?.title} />;
}

function Chat({ navigation, route: { key, name, params = {} } }: Props) {
  const styles = useStyles();
  const insets = useSafeAreaInsets();
  const headerHeight = useHeaderHeight();
  const conversation = useRef<ConversationHandle>(null);
  const pushBar = useRef<EnableNotificationsBarHandle>(null);
  const user = useAppSelector((store) => store.user);
  // The address loses it once the conversation is there, and the member's record may take longer.
  const [firstTitle] = useState(params.title);

  const leave = useCallback(() => {
    const state: { routes: { key: string }[] } | undefined = navigation.getState();
    if (!state?.routes.some((route) => route.key === key)) return; // an answer or a button may come late
    if (navigation.canGoBack()) closePage({ navigation, key });
    else goTo('MessagesContainer'); // after a reload nothing lies below
  }, [navigation, key]);
  // After a reload a record is a mere text.
  const given = typeof params.chatUser === 'object' ? params.chatUser : undefined;
  const chatUser = given ?? (params.userId ? { oauthId: params.userId } : undefined);
  const { room, status, channel, partner, isDeleted, retry } = useChatRoom(
    { partner: chatUser, channelUrl: params.channelUrl, isTodaysMatch: params.loadTodaysMatchUser },
    leave,
  );
  const other = SendBirdHelper.getChatUserFromChannel(channel, user);
  const channelUrl = channel?.url;
  const partnerId = partner?.oauthId ?? other?.userId;
  // Before anything of it is drawn: it may be with somebody who is blocked.
  useLayoutEffect(() => {
    // After a reload in a browser there is only what the address holds, and nobody's name belongs there.
    if (!channelUrl || !partnerId) return;
    if (params.channelUrl === channelUrl && params.userId === partnerId) return;
    const forgotten = { title: undefined, loadTodaysMatchUser: undefined };
    navigation.setParams({ channelUrl, userId: partnerId, ...forgotten });
  }, [navigation, params, channelUrl, partnerId]);
  useEffect(
    () =>
      addOpenChat({
        channelUrl,
        memberId: partnerId,
        show: () => navigation.dispatch(CommonActions.navigate(name, params)),
      }),
    [navigation, name, params, channelUrl, partnerId],
  );
  const menu = useChatMenu({ channel, partner, isDeleted, leave });

  const back = useCallback(async () => {
    const { isUnsent = false, discard } = conversation.current ?? {};
    if (!isUnsent) {
      leave();
      return;
    }
    await dismissKeyBoard();
    setTimeout(
      () =>
        QVAlerts.showDestructiveAlertWithCancel(
          alerts.discardMessageTitle,
          alerts.discardMessageBody,
          alerts.discardMessageAffirmation,
          () => {
            void discard?.();
            leave();
          },
        ),
      KEYBOARD_TIME,
    );
  }, [leave]);
  useFocusEffect(
    useCallback(() => {
      const watch = BackHandler.addEventListener('hardwareBackPress', () => {
        void back();
        return true;
      });
      return () => watch.remove();
    }, [back]),
  );

  const listed = user.messages.find(({ url }) => url === (channelUrl ?? params.channelUrl));
  const known = partner?.displayName ?? firstTitle ?? listed?.named?.name;
  const title = isDeleted ? labels.deletedUser : (known ?? '');
  const openMenu = useRef(menu.openMenu);
  useLayoutEffect(() => {
    openMenu.current = menu.openMenu;
  });
  const hasMenu = partner?.isMatch === true;
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerTitle: () => <ChatHeaderTitle text={title} user={partner} />,
      headerLeft: () => <BackButton onPress={() => void back()} />,
      headerRight: () => (
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <PodcastPlayerButton />
          {hasMenu && (
            <NavBarButton
              aria-label="Conversation menu"
              icon={images.icons.kebabMenu}
              onPress={() => openMenu.current()}
            />
          )}
        </View>
      ),
    });
  }, [navigation, title, partner, hasMenu, back]);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(CHAT_SCREEN);
    QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN);
  }, []);

  const offerPushes = async () => {
    const { checkEnableNotificationsBar } = PushNotificationService;
    if (await checkEnableNotificationsBar(MATCH_REQUEST_PUSH_OPTIN)) pushBar.current?.show();
  };

  return (
    <KeyboardAvoidingView
      behavior="padding"
      // The keyboard covers the space that is kept at the bottom edge.
      keyboardVerticalOffset={headerHeight - insets.bottom}
      style={styles.page}
    >
      <View style={[styles.page, { paddingBottom: insets.bottom }]}>
        {partner && status === 'ready' && (
          <EnableNotificationsBar
            ref={pushBar}
            title={formatString(pushOptIn.chatUserHeader, partner.displayName ?? '')}
            analyticsConstants={ENABLE_NOTIFICATIONS_BAR.MESSAGES}
            actionID={MATCH_REQUEST_PUSH_OPTIN}
            user={user}
          />
        )}
        {status === 'failed' && <FailedPage onRetry={retry} />}
        {channel && status !== 'failed' && (
          <Conversation
            ref={conversation}
            {...{ room, channel, partner, isDeleted, leave }}
            isReady={status === 'ready'}
            previousComponents={[params.previousComponents ?? []].flat()}
            openProfile={menu.openProfile}
            onConnected={() => void offerPushes()}
          />
        )}
        <QVActivityIndicator visible={status === 'loading' || menu.isBusy} />
      </View>
    </KeyboardAvoidingView>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
