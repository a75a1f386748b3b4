import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';
import { View, type NativeScrollEvent } from 'react-native';
import { FeedMore } from '@/components/feeds/states/FeedMore';
import { NewestEnd, type NewestEndHandle } from '@/components/messageList/NewestEnd';
import { ListCell } from '@/platform/browser/ListCell';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { ChatMessage } from '@/store';
import { ChatRow, DateLine, type RowContext } from './ChatRow';
import type { Conversation } from './state/conversation';

/** So close to the newest message counts as there. */
const NEAR = 30;

type Props = RowContext & {
  conversation: Conversation;
  /** The oldest message has its date above it. */
  hasTopDate: boolean;
  loadOlder: () => void;
  /** Told when the reader leaves the newest message, and when they return to it. */
  onAtEnd: (isThere: boolean) => void;
};

/** What was said, with the newest message at the bottom. */
export function ChatList({ conversation, hasTopDate, loadOlder, onAtEnd, ...context }: Props) {
  const styles = useStyles();
  const list = useRef<FlashListRef<ChatMessage>>(null);
  const newestEnd = useRef<NewestEndHandle>(null);
  const { messages, dated, hasOlder, olderStatus, isOtherTyping } = conversation;
  const [oldest] = messages;

  /**
   * Pictures grow as they arrive, and the keyboard takes its place: who reads the newest message goes on seeing it. Only
   * the reader moves further up than the content has shrunk.
   */
  const isAtEnd = useRef(true);
  const last = useRef({ offset: 0, room: 0 });
  const stay = () => {
    if (isAtEnd.current) list.current?.scrollToEnd({ animated: false });
  };
  const scrolled = (event: NativeScrollEvent) => {
    const { contentOffset, contentSize, layoutMeasurement } = event;
    const room = contentSize.height - layoutMeasurement.height;
    const y = room - contentOffset.y;
    const shrunk = Math.max(0, last.current.room - room);
    const isMovedUp = last.current.offset - contentOffset.y > shrunk + 1;
    last.current = { offset: contentOffset.y, room };
    if (y < NEAR || isMovedUp) setAtEnd(y < NEAR);
    newestEnd.current?.scrolled({ ...event, contentOffset: { x: 0, y } });
  };
  const setAtEnd = (isThere: boolean) => {
    if (isThere === isAtEnd.current) return;
    isAtEnd.current = isThere;
    onAtEnd(isThere);
  };

  useEffect(() => onAtEnd(true), [onAtEnd]); // where every list begins

  const newest = messages.at(-1);
  const ownId = newest && newest.sender?.userId === context.myId ? newest.messageId : undefined;
  useEffect(() => {
    if (ownId) list.current?.scrollToEnd({ animated: false }); // whoever sends wants to see it
  }, [ownId]);

  return (
    <View style={styles.page}>
      <FlashList
        ref={list}
        tabIndex={0} // messages are nothing to stop at, and the arrow keys scroll
        data={messages}
        extraData={[dated, hasTopDate, hasOlder, context.partner, context.isDeleted]}
        keyExtractor={({ messageId }) => String(messageId)}
        renderItem={({ item, index }) => {
          // Above the list it moves on with each page; in a short list it belongs to its message.
          const isBeginning = index === 0 && !hasOlder;
          const isDated = dated.has(item.messageId) || (hasTopDate && isBeginning);
          const above = isDated ? undefined : messages[index - 1];
          // What stands below the rows isn't counted where there are few.
          const isNewest = index === messages.length - 1;
          return (
            <View key={item.messageId} style={isNewest && styles.newest}>
              <ChatRow message={item} {...{ above, isDated }} {...context} />
            </View>
          );
        }}
        CellRendererComponent={ListCell}
        maintainVisibleContentPosition={{
          startRenderingFromBottom: true,
          autoscrollToBottomThreshold: 0.1,
        }}
        ListHeaderComponent={
          hasOlder ? (
            <>
              <FeedMore status={olderStatus} onRetry={loadOlder} />
              {hasTopDate && oldest && <DateLine date={oldest.createdAt} />}
            </>
          ) : null
        }
        ListFooterComponent={isOtherTyping ? <Typing /> : null}
        onStartReachedThreshold={0.1}
        onStartReached={() => {
          if (olderStatus === 'idle') loadOlder();
        }}
        onLayout={stay}
        onContentSizeChange={stay}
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
  newest: { paddingBottom: 12 },
  typing: { paddingBottom: 12, paddingLeft: 60 },
  dots: { width: 48, height: 24 },
});
