import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { memo, useRef } from 'react';
import { View, type NativeScrollEvent } from 'react-native';
import { ChatFileMessage } from '@/components/chat/ChatFileMessage';
import { ChatUserMessage } from '@/components/chat/ChatUserMessage';
import { FeedMore } from '@/components/feeds/states/FeedMore';
import { NewestEnd, type NewestEndHandle } from '@/components/messageList/NewestEnd';
import { QVText } from '@/components/QVText';
import { chatDate } from '@/lib/chatDates';
import { ListCell } from '@/platform/browser/ListCell';
import { Image } from '@/platform/Image';
import { createStyles, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { ChatMessage } from '@/store';
import type { ChatPartner } from './state/ChatRoom';
import type { Conversation, ConversationRow } from './state/conversation';

interface RowProps {
  row: ConversationRow;
  /** The row above it. */
  above?: ConversationRow;
  myId?: string;
  partner: ChatPartner | null;
  isDeleted: boolean;
  onPressAvatar: () => void;
  onPressImage: (address: string) => void;
  onPressLink: (address: string) => void;
}

const isDate = (row: ConversationRow) => 'isDate' in row;
const senderOf = (row?: ConversationRow) => (!row || isDate(row) ? undefined : row.sender?.userId);

const Row = memo(function Row({ row, above, myId, partner, isDeleted, ...press }: RowProps) {
  const styles = useStyles();
  if (isDate(row)) return <QVText style={styles.date}>{chatDate(row.createdAt)}</QVText>;

  const sender = senderOf(row) ?? myId;
  const isUser = sender === myId;
  const props = {
    message: row,
    isUser,
    containsDeletedUser: !isUser && isDeleted,
    onPressAvatar: press.onPressAvatar,
  };
  const isFirst = senderOf(above) !== sender;
  const text = (
    <ChatUserMessage
      {...props}
      showAvatar={isFirst}
      showUsername
      showTimestamp
      chatUser={row.messageType === 'user' ? partner : undefined}
      onPressLink={press.onPressLink}
    />
  );
  if (row.messageType === 'user') return text;
  if (row.messageType === 'admin') return <QVText style={styles.notice}>{row.message}</QVText>;
  const hasText = Boolean(row.message);
  return (
    <>
      <ChatFileMessage
        {...props}
        showAvatar={isFirst && !hasText}
        showMessageInfo
        onPressImage={press.onPressImage}
      />
      {hasText && text}
    </>
  );
});

type Props = Omit<RowProps, 'row' | 'above'> & {
  rows: ConversationRow[];
  conversation: Conversation;
  onPressOlder: () => void;
};

const keyOf = (row: ConversationRow) =>
  isDate(row) ? `date ${row.createdAt}` : String((row as ChatMessage).messageId);

/** What was said, with the newest message at the bottom. */
export function ChatList({ rows, conversation, onPressOlder, ...row }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const list = useRef<FlashListRef<ConversationRow>>(null);
  const newestEnd = useRef<NewestEndHandle>(null);
  const { hasOlder, olderStatus, isOtherTyping } = conversation;

  const scrolled = ({
    contentOffset,
    contentSize,
    layoutMeasurement,
    ...event
  }: NativeScrollEvent) =>
    newestEnd.current?.scrolled({
      ...event,
      contentSize,
      layoutMeasurement,
      contentOffset: {
        x: 0,
        y: contentSize.height - layoutMeasurement.height - contentOffset.y,
      },
    });

  return (
    <View style={styles.page}>
      <FlashList
        key={theme} // all rows draw in other colours
        ref={list}
        data={rows}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => (
          <Row key={keyOf(item)} row={item} above={rows[index - 1]} {...row} />
        )}
        CellRendererComponent={ListCell}
        maintainVisibleContentPosition={{
          startRenderingFromBottom: true,
          autoscrollToBottomThreshold: 0.1,
        }}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          hasOlder ? <FeedMore status={olderStatus} onRetry={onPressOlder} /> : null
        }
        ListFooterComponent={isOtherTyping ? <Typing /> : null}
        onStartReachedThreshold={0.1}
        onStartReached={() => {
          if (olderStatus === 'idle') onPressOlder();
        }}
        onScroll={({ nativeEvent }) => scrolled(nativeEvent)}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
      />
      <NewestEnd
        ref={newestEnd}
        side="bottom"
        onPress={() => list.current?.scrollToEnd({ animated: false })}
      />
    </View>
  );
}

function Typing() {
  const styles = useStyles();
  return (
    <View role="status" aria-label="Typing" style={styles.typing}>
      <Image source={images.chat.typingIndicator} contentFit="contain" style={styles.dots} />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  rows: { paddingBottom: 12 },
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
  typing: { paddingTop: 12, paddingLeft: 60 },
  dots: { width: 48, height: 24 },
});
