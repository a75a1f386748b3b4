/*
 * Shows a conversation between two members, or a closed notice if the other one is blocked. The
 * outer component decides that from the route's parameters alone. The inner one loads the room,
 * then writes the ids it found back into those parameters, which lets the outer one decide again.
 * Room data flows down to the conversation, the menu and the header, while a ref to the
 * conversation lets the Back handling ask for unsent text. Header button and hardware button share
 * one handler, so neither loses a draft without asking.
 */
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
import { getPartnerId } from '@/services/chat/chatId';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { closePage } from '@/services/navigation/closePage';
import { goTo } from '@/services/navigation/goTo';
import { useCloseWhen } from '@/services/navigation/useCloseWhen';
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
/** Time to wait until the keyboard is closed. */
const KEYBOARD_CLOSE_MS = 200;

type Props = ScreenProps<'ChatContainer'> | ScreenProps<'ChatContainerMessages'>;

/** Chat with another member. Conversations with blocked members aren't shown. */
export function ChatContainer(props: Props) {
  const { blockedUserIds } = useMember('blockedUserIds');
  const partnerId = getPartnerId(props.route);
  // Three states: undefined while the route has no id of the other member, for example when just a
  // channel is known, then true or false. An unknown partner counts as not blocked below, so the
  // chat starts loading and is checked again once the id is in the route.
  const isBlocked = partnerId === undefined ? undefined : blockedUserIds.includes(partnerId);
  useCloseWhen(isBlocked);
  if (!isBlocked) return <Chat {...props} />;
  return <ClosedChat partnerId={partnerId} title={props.route.params?.title} />;
}

function Chat({ navigation, route: { key, name, params = {} } }: Props) {
  const styles = useStyles();
  const insets = useSafeAreaInsets();
  const headerHeight = useHeaderHeight();
  // Null until the conversation is mounted, so the readers of this ref have to cope with an absent
  // handle.
  const conversation = useRef<ConversationHandle>(null);
  const pushBar = useRef<EnableNotificationsBarHandle>(null);
  const user = useAppSelector((store) => store.user);
  // The title is the other member's name. It is kept here because an effect below soon removes it from the URL, maybe before the
  // member's profile has loaded.
  const [initialTitle] = useState(params.title);

  const closeScreen = useCallback(() => {
    const state: { routes: { key: string }[] } | undefined = navigation.getState();
    // Looks for this screen's own key in the stack, because by the time a response arrives another
    // screen may be on top, and going back would close that one.
    if (!state?.routes.some((route) => route.key === key)) return; // already closed: late responses call this function, too
    if (navigation.canGoBack()) closePage({ navigation, key });
    else goTo('MessagesContainer'); // there is no previous screen after a browser reload
  }, [navigation, key]);
  // After a browser reload, this param is a string instead of an object.
  const memberFromParams = typeof params.chatUser === 'object' ? params.chatUser : undefined;
  // A full member object wins over a bare id. With neither, the room has to be found by its
  // channel or as today's match.
  const initialPartner =
    memberFromParams ?? (params.userId ? { oauthId: params.userId } : undefined);
  const { room, status, channel, partner, isPartnerGone, retry } = useChatRoom(
    {
      partner: initialPartner,
      channelUrl: params.channelUrl,
      isTodaysMatch: params.loadTodaysMatchUser,
    },
    closeScreen,
  );
  const partnerInChannel = SendBirdHelper.getChatUserFromChannel(channel, user);
  const channelUrl = channel?.url;
  // The channel also knows who the other member is, so the id is available even if the profile
  // isn't.
  const partnerId = partner?.oauthId ?? partnerInChannel?.userId;
  // Stores the ids in the URL for a browser reload, and removes the other member's name, which is private. A layout effect, because
  // `ChatContainer` needs the id to hide conversations with blocked members, and must do so before the messages are visible.
  useLayoutEffect(() => {
    // Waits for both ids, so that the route doesn't receive half of the pair.
    if (!channelUrl || !partnerId) return;
    // Setting the parameters changes `params` and runs this effect again. The comparison ends it
    // there, as both ids now match.
    if (params.channelUrl === channelUrl && params.userId === partnerId) return;
    const removedParams = { title: undefined, loadTodaysMatchUser: undefined };
    navigation.setParams({ channelUrl, userId: partnerId, ...removedParams });
  }, [navigation, params, channelUrl, partnerId]);
  // The effect returns the result of `addOpenChat` as its cleanup, so a changed id replaces the
  // earlier entry and leaving the screen ends it.
  useEffect(
    () =>
      addOpenChat({
        channelUrl,
        memberId: partnerId,
        show: () => navigation.dispatch(CommonActions.navigate(name, params)),
      }),
    [navigation, name, params, channelUrl, partnerId],
  );
  const menu = useChatMenu({
    ...{ channel, partner, isPartnerGone, closeScreen },
    // A function rather than a value, because the ref changes without a render. The menu gets the
    // message that is the latest when it asks.
    getLastReceivedMessage: () => conversation.current?.lastReceivedMessage,
  });

  const handleBack = useCallback(async () => {
    // Before the conversation is mounted there can be no draft, so the defaults let Back close the
    // screen at once.
    const { hasUnsentText = false, discard } = conversation.current ?? {};
    if (!hasUnsentText) {
      closeScreen();
      return;
    }
    // The alert comes after the keyboard is gone: first the dismissal is awaited, then another 200
    // ms pass.
    await dismissKeyBoard();
    setTimeout(
      () =>
        QVAlerts.showDestructiveAlertWithCancel(
          alerts.discardMessageTitle,
          alerts.discardMessageBody,
          alerts.discardMessageAffirmation,
          () => {
            // Not awaited, so the screen closes without waiting for the draft to be discarded.
            void discard?.();
            closeScreen();
          },
        ),
      KEYBOARD_CLOSE_MS,
    );
  }, [closeScreen]);
  // Listens only while this screen has focus. Otherwise a chat lower in the stack would catch the
  // Back button meant for the screen above it.
  useFocusEffect(
    useCallback(() => {
      const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
        void handleBack();
        // True tells Android that the press is handled. The default would leave the screen right
        // away, while `handleBack` may still have to ask.
        return true;
      });
      return () => subscription.remove();
    }, [handleBack]),
  );

  // Until the channel has loaded, the URL from the route finds the entry, so a name from the
  // message list can be shown early.
  const listedChannel = user.messages.find(({ url }) => url === (channelUrl ?? params.channelUrl));
  // `named` contains the name in the other member's profile.
  const knownName = partner?.displayName ?? initialTitle ?? listedChannel?.named?.name;
  // A deleted account hides even a known name. Otherwise the order is profile, initial title,
  // message list: with no profile yet and a title of 'June', the header shows 'June'. If none is
  // known it stays empty.
  const title = isPartnerGone ? labels.deletedUser : (knownName ?? '');
  // The header's button calls the latest `openMenu` through this ref. Otherwise, each render would have to update the header.
  const openMenu = useRef(menu.openMenu);
  // Has no dependency list on purpose: it runs after each render, so the ref holds the newest
  // function.
  useLayoutEffect(() => {
    openMenu.current = menu.openMenu;
  });
  // Strictly true, so the menu button stays hidden while the partner is still loading.
  const hasMenu = partner?.isMatch === true;
  // `handleBack` has to be a dependency because the header keeps the function it was given. It is
  // stable through `useCallback`, so typing a message doesn't rebuild the header.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerTitle: () => <ChatHeaderTitle text={title} user={partner} />,
      headerLeft: () => <BackButton onPress={() => void handleBack()} />,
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
  }, [navigation, title, partner, hasMenu, handleBack]);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(CHAT_SCREEN);
    QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN);
  }, []);

  const offerPushNotifications = async () => {
    const { checkEnableNotificationsBar } = PushNotificationService;
    // The bar is mounted only with a known partner and a ready room, and it can disappear while
    // the check is running. Then the offer is dropped silently.
    if (await checkEnableNotificationsBar(MATCH_REQUEST_PUSH_OPTIN)) pushBar.current?.show();
  };

  return (
    <KeyboardAvoidingView
      behavior="padding"
      // Without the bottom inset, because the keyboard covers it.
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
            {...{ room, channel, partner, isPartnerGone, closeScreen }}
            isReady={status === 'ready'}
            previousComponents={[params.previousComponents ?? []].flat()}
            openProfile={menu.openProfile}
            onRequestSentOrAccepted={() => void offerPushNotifications()}
          />
        )}
        <QVActivityIndicator visible={status === 'loading' || menu.isBusy} />
      </View>
    </KeyboardAvoidingView>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
