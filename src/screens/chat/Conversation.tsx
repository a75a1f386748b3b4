import { useEffect, useEffectEvent, useImperativeHandle, useState, type Ref } from 'react';
import { View } from 'react-native';
import { ChatMatchConnectionWhisper } from '@/components/chat/ChatMatchConnectionWhisper';
import { ChatSuggestionsSlider } from '@/components/chat/ChatSuggestionsSlider';
import { MatchRequestReceived } from '@/components/chat/MatchRequestReceived';
import { ChatInput } from '@/components/composer/ChatInput';
import { PictureViewer } from '@/components/images/PictureViewer';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { appEvents } from '@/resources/appEvents';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { getSender } from '@/services/chat/senders';
import type { PreviousComponents } from '@/services/chat/sources';
import { openLinkInText } from '@/services/links/openLinkInText';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { useAppSelector, type ChatMessage, type GroupChannel } from '@/store';
import { ChatList } from './ChatList';
import { createSendHandler } from './createSendHandler';
import { useAnnouncedMessages } from './useAnnouncedMessages';
import type { ChatRoom, ChatRoomState } from './state/ChatRoom';
import { useComposer } from './useComposer';
import { useMatchRequest } from './useMatchRequest';
import { useMessages } from './useMessages';

const { messages: texts } = strings;

export interface ConversationHandle {
  /** Newest message by the other member, if it is loaded. */
  lastReceivedMessage?: ChatMessage | null;
  /** Whether closing the screen would discard a text. False while the composer is hidden. */
  hasUnsentText: boolean;
  /** Deletes the unsent text and photo. */
  discard: () => Promise<void>;
}

interface Props {
  ref: Ref<ConversationHandle>;
  room: ChatRoom;
  channel: GroupChannel;
  partner: ChatRoomState['partner'];
  isPartnerGone: boolean;
  /** Whether the match state of the two members is loaded. */
  isReady: boolean;
  previousComponents: PreviousComponents;
  openProfile: () => void;
  /** Called after the member has sent or accepted a match request. */
  onRequestSentOrAccepted: () => void;
  closeScreen: () => void;
}

const keepBrowsing = () => void QVDeepLinks.handleDeepLink(appEvents.COMMUNITY_SCREEN);

/** Logs an error if the members have exchanged messages, but aren't a match in the back end. */
function useMissingMatchError(channelUrl: string, isMatchMissing: boolean): void {
  useEffect(() => {
    if (!isMatchMissing) return;
    const reason = new Error('Messages exchanged with no match record');
    QVErrorTracker.notify(reason, { channelUrl });
  }, [channelUrl, isMatchMissing]);
}

/** Content of a chat: the messages and the composer, or a received match request. */
export function Conversation(props: Props) {
  const {
    ref,
    room,
    channel,
    isPartnerGone,
    isReady,
    openProfile,
    onRequestSentOrAccepted,
    closeScreen,
  } = props;
  const styles = useStyles();
  const user = useAppSelector((store) => store.user);
  const [viewerImageUrl, setViewerImageUrl] = useState('');
  const [messageSender] = useState(() => getSender(channel.url));
  const composer = useComposer(channel.url, messageSender);
  const { loadOlder, setIsAtEnd, ...conversation } = useMessages({
    url: channel.url,
    messageSender,
    onMessageReceived: room.refresh,
    onNewestMessageChanged: (message) => room.setLastMessage(message),
    closeScreen,
  });

  const partner = props.partner ?? {};
  // A single message may be a match request that isn't accepted yet.
  useMissingMatchError(
    channel.url,
    isReady && !partner.isMatch && conversation.messages.length > 1,
  );
  const { isMatch = false, matchRequestSent = false, matchRequestReceived = false } = partner;
  const matchRequest = useMatchRequest({
    room,
    channel,
    partner,
    onAccepted: onRequestSentOrAccepted,
    closeScreen,
  });
  const send = createSendHandler({
    ...{ room, channel, partner, messageSender, composer, closeScreen },
    previousComponents: props.previousComponents,
    onRequested: onRequestSentOrAccepted,
  });

  const { messages, status, hasOlder } = conversation;
  const { text, photo, isSending, hasTyped } = composer;
  // If the response to a message was lost, the composer still contains the message. It is removed when it appears in the list.
  const removeSentMessages = useEffectEvent(() => {
    const channelPartner = SendBirdHelper.getChatUserFromChannel(channel, user);
    const memberId = partner.oauthId ?? channelPartner?.userId ?? '';
    const { previousComponents } = props;
    messageSender.removeSent(messages, text, { channel, memberId, previousComponents });
  });
  useEffect(() => removeSentMessages(), [messages, text, photo]);
  const isLoaded = status === 'loaded';
  const isMine = ({ sender: author }: ChatMessage) => author?.userId === user.oauthId;
  const isTheirs = (message?: ChatMessage | null) => Boolean(message?.sender) && !isMine(message!);
  useAnnouncedMessages(conversation, isTheirs, partner.displayName);
  const hasReceivedRequest = isReady && !isPartnerGone && matchRequestReceived;
  const hasComposer = !isPartnerGone && !hasReceivedRequest;
  useImperativeHandle(ref, () => ({
    lastReceivedMessage: [...messages, channel.lastMessage].findLast(isTheirs),
    hasUnsentText: hasComposer && composer.hasUnsentText,
    discard: composer.discard,
  }));
  // If a match request was sent without its message, the member can still write one. To know that the message is missing, all
  // messages must be loaded, and the member must not have deleted any (`isCutShort`).
  const hasAllMessages = isLoaded && !hasOlder && !channel.isCutShort;
  const isAwaitingAnswer = matchRequestSent && !(hasAllMessages && !messages.some(isMine));
  const isEmpty = isLoaded && messages.length === 0;
  const isLocked = isSending || isAwaitingAnswer;

  return (
    <View style={styles.page}>
      <View style={styles.page}>
        {isReady && !isPartnerGone && (
          <ChatMatchConnectionWhisper
            username={partner.displayName}
            {...{ isMatch, matchRequestSent, matchRequestReceived }}
            onPressUser={openProfile}
            onPressKeepBrowsing={keepBrowsing}
          />
        )}
        {hasReceivedRequest ? (
          <MatchRequestReceived
            user={partner}
            message={isTheirs(channel.lastMessage) ? channel.lastMessage : messages.find(isTheirs)}
            hasLoadedAllMessages={isLoaded && !hasOlder}
            onPressAccept={matchRequest.accept}
            onPressDecline={matchRequest.decline}
            onPressReport={matchRequest.report}
            onPressAvatar={openProfile}
          />
        ) : (
          isReady && (
            <ChatList
              conversation={conversation}
              hasTopDate={isMatch}
              loadOlder={loadOlder}
              onAtEnd={setIsAtEnd}
              myId={user.oauthId}
              partner={partner}
              isPartnerGone={isPartnerGone}
              onPressAvatar={openProfile}
              onPressImage={setViewerImageUrl}
              onPressLink={openLinkInText}
            />
          )
        )}
        {isReady &&
          !isPartnerGone &&
          !hasReceivedRequest &&
          !matchRequestSent &&
          isEmpty &&
          !hasTyped && (
            <ChatSuggestionsSlider
              user={user}
              onPressText={(suggestion) => composer.onChangeText(suggestion, true)}
              onPressImage={(emoji) => composer.setPhoto({ ...emoji, name: '' })}
            />
          )}
      </View>
      {hasComposer && (
        <ChatInput
          oneToOneMessage
          text={text}
          photo={photo}
          setPhoto={composer.setPhoto}
          onChangeText={composer.onChangeText}
          onSend={send}
          placeholder={
            isAwaitingAnswer ? texts.invitationSent : texts.oneToOneMessageInputPlaceholder
          }
          // Before the match state is loaded, the member can already type, but not send.
          editable={!isReady || !isAwaitingAnswer}
          disabled={isLocked}
          isTextLocked={composer.isTextLocked || isAwaitingAnswer}
          sendButtonDisabled={isLocked || !isReady || (!text.trim() && !photo)}
          enablePhotoButton={isMatch}
          fileProgress={composer.fileProgress}
        />
      )}
      <QVActivityIndicator visible={matchRequest.isBusy} />
      {viewerImageUrl ? (
        <PictureViewer source={viewerImageUrl} onClose={() => setViewerImageUrl('')} />
      ) : null}
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
