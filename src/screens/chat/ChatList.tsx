import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';
import { View, type NativeScrollEvent } from 'react-native';
import { NextPageFooter } from '@/components/feeds/states/NextPageFooter';
import { ScrollToNewest, type ScrollToNewestHandle } from '@/components/messageList/ScrollToNewest';
import { ListCell } from '@/platform/browser/ListCell';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { ChatMessage } from '@/store';
import { ChatRow, DateLine, type RowContext } from './ChatRow';
import type { ConversationState } from './state/conversation';

/** Up to this distance from the end, the newest message counts as visible. */
const END_TOLERANCE = 30;

type Props = RowContext & {
  conversation: ConversationState;
  /** Whether the oldest message has a date above it. */
  hasTopDate: boolean;
  loadOlder: () => void;
  /** Called when the member scrolls away from the newest message, or back to it. */
  onAtEnd: (isAtEnd: boolean) => void;
};

/** List of messages, with the newest at the bottom. */
export function ChatList({ conversation, hasTopDate, loadOlder, onAtEnd, ...context }: Props) {
  const styles = useStyles();
  const list = useRef<FlashListRef<ChatMessage>>(null);
  const scrollButton = useRef<ScrollToNewestHandle>(null);
  const { messages, datedIds, hasOlder, olderStatus, isOtherTyping } = conversation;
  const [oldest] = messages;

  /** Whether the newest message is visible. It then stays visible when images load or the keyboard opens. */
  const isAtEnd = useRef(true);
  const lastScroll = useRef({ offset: 0, maxOffset: 0 });
  const keepAtEnd = () => {
    if (isAtEnd.current) list.current?.scrollToEnd({ animated: false });
  };
  const handleScroll = (event: NativeScrollEvent) => {
    const { contentOffset, contentSize, layoutMeasurement } = event;
    const maxOffset = contentSize.height - layoutMeasurement.height;
    const distanceToEnd = maxOffset - contentOffset.y;
    const shrinkage = Math.max(0, lastScroll.current.maxOffset - maxOffset);
    // When the content shrinks, the offset decreases as well.
    const hasScrolledUp = lastScroll.current.offset - contentOffset.y > shrinkage + 1;
    lastScroll.current = { offset: contentOffset.y, maxOffset };
    // If the distance has only grown because the list got longer, the list still counts as scrolled to the end: see `keepAtEnd`.
    if (distanceToEnd < END_TOLERANCE || hasScrolledUp) setAtEnd(distanceToEnd < END_TOLERANCE);
    // The button expects the distance to the newest message as the offset.
    scrollButton.current?.handleScroll({ ...event, contentOffset: { x: 0, y: distanceToEnd } });
  };
  const setAtEnd = (isNowAtEnd: boolean) => {
    if (isNowAtEnd === isAtEnd.current) return;
    isAtEnd.current = isNowAtEnd;
    onAtEnd(isNowAtEnd);
  };

  useEffect(() => onAtEnd(true), [onAtEnd]); // the list starts at the end

  const newest = messages.at(-1);
  const newestOwnId =
    newest && newest.sender?.userId === context.myId ? newest.messageId : undefined;
  useEffect(() => {
    if (newestOwnId) list.current?.scrollToEnd({ animated: false }); // shows the message that was just sent
  }, [newestOwnId]);

  return (
    <View style={styles.page}>
      <FlashList
        ref={list}
        tabIndex={0} // for scrolling with the arrow keys, because messages can't be focused
        data={messages}
        extraData={[datedIds, hasTopDate, hasOlder, context.partner, context.isPartnerGone]}
        keyExtractor={({ messageId }) => String(messageId)}
        renderItem={({ item, index }) => {
          // While there are older messages to load, the list header shows the oldest message's date instead.
          const isBeginning = index === 0 && !hasOlder;
          const isDated = datedIds.has(item.messageId) || (hasTopDate && isBeginning);
          const previousMessage = isDated ? undefined : messages[index - 1];
          // This padding is part of the row, because FlashList ignores space below the rows of a short list.
          const isNewest = index === messages.length - 1;
          return (
            <View key={item.messageId} style={isNewest && styles.newest}>
              <ChatRow message={item} {...{ previousMessage, isDated }} {...context} />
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
              <NextPageFooter status={olderStatus} onRetry={loadOlder} />
              {hasTopDate && oldest && <DateLine date={oldest.createdAt} />}
            </>
          ) : null
        }
        ListFooterComponent={isOtherTyping ? <Typing /> : null}
        onStartReachedThreshold={0.1}
        onStartReached={() => {
          if (olderStatus === 'idle') loadOlder();
        }}
        onLayout={keepAtEnd}
        onContentSizeChange={keepAtEnd}
        onScroll={({ nativeEvent }) => handleScroll(nativeEvent)}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
      />
      <ScrollToNewest
        ref={scrollButton}
        side="bottom"
        scrollToNewest={() => list.current?.scrollToEnd({ animated: false })}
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
