/*
 * Renders one row of the chat: the date if there is one, then a notice, a text, or a file with its
 * caption. `ChatRow` puts the date and the message inside one error boundary, and `Message` picks
 * the layout from `messageType`. Nothing is stored here, so grouping by sender depends on the
 * `previousMessage` that the list passes.
 */
import { memo } from 'react';
import { ChatFileMessage } from '@/components/chat/ChatFileMessage';
import { ChatUserMessage } from '@/components/chat/ChatUserMessage';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { QVText } from '@/components/QVText';
import { formatChatDate } from '@/lib/chatDates';
import { createStyles } from '@/resources/createStyles';
import type { ChatMessage } from '@/store';
import type { ChatPartner } from './state/ChatRoom';

/**
 * The list passes the same values to every row. `memo` compares them by identity, so a new
 * callback or partner object renders the rows again.
 */
export interface RowContext {
  myId?: string;
  partner: ChatPartner | null;
  isPartnerGone: boolean;
  onPressAvatar: () => void;
  onPressImage: (url: string) => void;
  onPressLink: (url: string) => void;
}

type Props = RowContext & {
  message: ChatMessage;
  /** The previous message, unless there is a date between them. */
  previousMessage?: ChatMessage;
  isDated: boolean;
};

export function DateLine({ date }: { date: number }) {
  const styles = useStyles();
  return <QVText style={styles.date}>{formatChatDate(date)}</QVText>;
}

/** A message, with its date above it if `isDated`. */
export const ChatRow = memo(function ChatRow({ isDated, ...props }: Props) {
  return (
    <ErrorBoundary place="chat" row={props.message}>
      {isDated && <DateLine date={props.message.createdAt} />}
      <Message {...props} />
    </ErrorBoundary>
  );
});

function Message({
  message,
  previousMessage,
  myId,
  partner,
  isPartnerGone,
  onPressAvatar,
  onPressImage,
  onPressLink,
}: Omit<Props, 'isDated'>) {
  const styles = useStyles();
  const { messageType } = message;
  if (messageType === 'admin') return <QVText style={styles.notice}>{message.message}</QVText>;

  // A message without a sender counts as the member's own, and appears on their side.
  const senderId = message.sender?.userId ?? myId;
  const isUser = senderId === myId;
  // Senders A, A, B give true, false, true. After a date there is no previous message, so the
  // avatar appears again.
  const isFirstOfSender = previousMessage?.sender?.userId !== senderId;
  const commonProps = {
    message,
    name: partner?.displayName,
    isUser,
    containsDeletedUser: !isUser && isPartnerGone,
    onPressAvatar,
  };
  // Built before the type is checked, because it serves as a text message and as a file's caption.
  const text = (
    <ChatUserMessage
      {...commonProps}
      showAvatar={isFirstOfSender}
      showUsername
      showTimestamp
      chatUser={messageType === 'user' ? partner : undefined}
      onPressLink={onPressLink}
    />
  );
  if (messageType === 'user') return text;
  // With a caption, the avatar moves from the file to the caption, so the pair shows it at most
  // once.
  const hasText = Boolean(message.message);
  return (
    <>
      <ChatFileMessage
        {...commonProps}
        showAvatar={isFirstOfSender && !hasText}
        showMessageInfo
        onPressImage={onPressImage}
      />
      {hasText && text}
    </>
  );
}

const useStyles = createStyles({
  date: {
    paddingTop: 16,
    paddingBottom: 4,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: '$defaultText',
  },
  notice: {
    marginTop: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
    fontFamily: '$fontPrimaryMedium',
    textAlign: 'center',
    backgroundColor: '$grayLightBackground',
  },
});
