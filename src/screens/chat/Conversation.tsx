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
import { senderFor } from '@/services/chat/senders';
import type { PreviousComponents } from '@/services/chat/sources';
import { openWrittenLink } from '@/services/links/openWrittenLink';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { useAppSelector, type ChatMessage, type GroupChannel } from '@/store';
import { ChatList } from './ChatList';
import { sendFrom } from './sendFrom';
import { useAnnouncedMessages } from './useAnnouncedMessages';
import type { ChatRoom, Room } from './state/ChatRoom';
import { useComposer } from './useComposer';
import { useMatchRequest } from './useMatchRequest';
import { useMessages } from './useMessages';

const { messages: texts } = strings;

export interface ConversationHandle {
  /** Whether a text would be lost with the page. */
  isUnsent: boolean;
  discard: () => Promise<void>;
}

interface Props {
  ref: Ref<ConversationHandle>;
  room: ChatRoom;
  channel: GroupChannel;
  partner: Room['partner'];
  isDeleted: boolean;
  /** It is known how the two members stand to each other. */
  isReady: boolean;
  previousComponents: PreviousComponents;
  openProfile: () => void;
  /** The member waits for an answer, or can have one now. */
  onConnected: () => void;
  leave: () => void;
}

const keepBrowsing = () => void QVDeepLinks.handleDeepLink(appEvents.COMMUNITY_SCREEN);

/** The back end should know of everybody who talks to somebody. */
function useStrangeness(channelUrl: string, isStrange: boolean): void {
  useEffect(() => {
    if (!isStrange) return;
    const reason = new Error('Messages exchanged with no match record');
    QVErrorTracker.notify(reason, { channelUrl });
  }, [channelUrl, isStrange]);
}

/** All that is said between two members, and the place to say more. */
export function Conversation(props: Props) {
  const { ref, room, channel, isDeleted, isReady, openProfile, onConnected, leave } = props;
  const styles = useStyles();
  const user = useAppSelector((store) => store.user);
  const [picture, setPicture] = useState('');
  const [sender] = useState(() => senderFor(channel.url));
  const composer = useComposer(channel.url, sender);
  const { loadOlder, setIsAtEnd, ...conversation } = useMessages({
    url: channel.url,
    sender,
    onAnswer: room.refresh,
    onNewest: (message) => room.setLastMessage(message),
    leave,
  });
  useImperativeHandle(ref, () => composer);

  const partner = props.partner ?? {};
  useStrangeness(channel.url, isReady && !partner.isMatch && conversation.messages.length > 1);
  const { isMatch = false, matchRequestSent = false, matchRequestReceived = false } = partner;
  const request = useMatchRequest({ room, channel, partner, onAccepted: onConnected, leave });
  const send = sendFrom({
    ...{ room, channel, partner, sender, composer, leave },
    previousComponents: props.previousComponents,
    onRequested: onConnected,
  });

  const { messages, status, hasOlder } = conversation;
  const { text, photo, isSending, hasTyped } = composer;
  const settle = useEffectEvent(() => {
    const other = SendBirdHelper.getChatUserFromChannel(channel, user);
    const memberId = partner.oauthId ?? other?.userId ?? '';
    const { previousComponents } = props;
    sender.settle(messages, text, { channel, memberId, previousComponents });
  });
  useEffect(() => settle(), [messages, text, photo]);
  const isLoaded = status === 'loaded';
  const isMine = ({ sender: by }: ChatMessage) => by?.userId === user.oauthId;
  const isTheirs = (message?: ChatMessage | null) => Boolean(message?.sender) && !isMine(message!);
  useAnnouncedMessages(conversation, isTheirs, partner.displayName);
  const isAsked = isReady && !isDeleted && matchRequestReceived;
  // A request whose message never got through still takes one.
  const isWhole = isLoaded && !hasOlder && !channel.isCutShort;
  const hasAsked = matchRequestSent && !(isWhole && !messages.some(isMine));
  const isEmpty = isLoaded && messages.length === 0;
  const isLocked = isSending || hasAsked;

  return (
    <View style={styles.page}>
      <View style={styles.page}>
        {isReady && !isDeleted && (
          <ChatMatchConnectionWhisper
            username={partner.displayName}
            {...{ isMatch, matchRequestSent, matchRequestReceived }}
            onPressUser={openProfile}
            onPressKeepBrowsing={keepBrowsing}
          />
        )}
        {isAsked ? (
          <MatchRequestReceived
            user={partner}
            message={isTheirs(channel.lastMessage) ? channel.lastMessage : messages.find(isTheirs)}
            hasNoMessage={isLoaded && !hasOlder}
            onPressAccept={request.accept}
            onPressDecline={request.decline}
            onPressReport={request.report}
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
              isDeleted={isDeleted}
              onPressAvatar={openProfile}
              onPressImage={setPicture}
              onPressLink={openWrittenLink}
            />
          )
        )}
        {isReady && !isDeleted && !isAsked && !matchRequestSent && isEmpty && !hasTyped && (
          <ChatSuggestionsSlider
            user={user}
            onPressText={(suggestion) => composer.onChangeText(suggestion, true)}
            onPressImage={(emoji) => composer.setPhoto({ ...emoji, name: '' })}
          />
        )}
      </View>
      {!isDeleted && !isAsked && (
        <ChatInput
          oneToOneMessage
          text={text}
          photo={photo}
          setPhoto={composer.setPhoto}
          onChangeText={composer.onChangeText}
          onSend={send}
          placeholder={hasAsked ? texts.invitationSent : texts.oneToOneMessageInputPlaceholder}
          editable={!isReady || !hasAsked}
          disabled={isLocked}
          sendButtonDisabled={isLocked || !isReady || (!text.trim() && !photo)}
          enablePhotoButton={isMatch}
          fileProgress={composer.fileProgress}
        />
      )}
      <QVActivityIndicator visible={request.isBusy} />
      {picture ? <PictureViewer source={picture} onClose={() => setPicture('')} /> : null}
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
