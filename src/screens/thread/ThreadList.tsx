import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useImperativeHandle, useRef, type Ref } from 'react';
import { View } from 'react-native';
import { FeedSkeleton } from '@/components/feeds/states/FeedSkeleton';
import { FailedPage } from '@/components/states/PageNotice';
import { NextPageFooter } from '@/components/feeds/states/NextPageFooter';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { ListCell } from '@/platform/browser/ListCell';
import { dismissOnDrag } from '@/platform/keyboard';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { FeedReaction } from '@/services/feeds/types';
import { CommentRow } from './CommentRow';
import { NoComments } from './NoComments';
import type { StartAt, ThreadComment, ThreadState } from './state/threadState';
import type { ThreadStore } from './state/ThreadStore';
import { ThreadFloatingButtons, type ThreadFloatingButtonsHandle } from './ThreadFloatingButtons';
import { ThreadPost } from './ThreadPost';
import type { ThreadCardProps } from './useThreadCards';

/** Time to wait until added rows have their layout. */
const LAYOUT_DELAY_MS = 100;
/**
 * When the member has written a reply, the list scrolls to it if it is closer than this (in screen heights). Otherwise, a message
 * appears, and the list scrolls when the member taps it.
 */
const MAX_AUTO_SCROLL = 0.25;
const { goToYourReply, seeNewReplies } = strings.groups;

type Target = Exclude<StartAt, string>;

export interface ThreadListHandle {
  /** Scrolls to a comment or reply. Loads it if necessary. */
  show: (target: Target) => void;
  /** Scrolls to a new comment or reply, or shows a message that leads there. */
  handleNewComment: (reaction: FeedReaction, isOwn: boolean) => void;
}

interface Props {
  ref: Ref<ThreadListHandle>;
  postId: string;
  thread: ThreadState;
  store: ThreadStore;
  startAt: StartAt;
  cardProps: ThreadCardProps;
  onSeen: (ids: readonly string[]) => void;
}

const getId = ({ id }: { id: string }) => id;

/** The post with its comments, oldest first. */
export function ThreadList({ ref, postId, thread, store, startAt, cardProps, onSeen }: Props) {
  const styles = useStyles();
  const list = useRef<FlashListRef<ThreadComment>>(null);
  const floatingButtons = useRef<ThreadFloatingButtonsHandle>(null);
  const { comments, start, status, newer, newerStatus } = thread;

  // Reads the store, since comments may have been added after the last render.
  const getIndex = (id: string) =>
    store.getState().comments.findIndex((comment) => comment.id === id);

  const show = (target: Target) => {
    const index = getIndex(target.commentId);
    if (index < 0) void store.open(target);
    else if (index === store.getState().comments.length - 1)
      list.current?.scrollToEnd({ animated: true });
    else {
      // The newest replies are at the end of the row.
      const viewPosition = target.replyId ? 1 : 0;
      void list.current?.scrollToIndex({ index, animated: true, viewPosition });
    }
  };
  const showEnd = () => {
    if (store.getState().newer === null) list.current?.scrollToEnd({ animated: true });
    else void store.open('end');
  };

  const showTop = () => list.current?.scrollToOffset({ offset: 0, animated: false });
  /**
   * Loads older comments. Visible comments keep their position. If the list is at the top, the post stays there, and the
   * older comments appear below it.
   */
  const showOlder = async () => {
    await store.loadOlder();
    if (floatingButtons.current?.isAtTop()) setTimeout(showTop, LAYOUT_DELAY_MS);
  };

  /** Distance between the visible area and the end of a comment's row, in screen heights. 0 if the end is visible. */
  const distanceTo = (id: string): number => {
    const row = list.current?.getLayout(getIndex(id));
    if (!list.current || !row) return Infinity;
    const { height } = list.current.getWindowSize();
    const rowEnd = list.current.getFirstItemOffset() + row.y + row.height;
    const rowEndOnScreen = rowEnd - list.current.getAbsoluteLastScrollOffset();
    return Math.max(0, -rowEndOnScreen, rowEndOnScreen - height) / height;
  };

  useImperativeHandle(ref, () => ({
    show,
    handleNewComment({ id, parent }, isOwn) {
      const target = parent ? { commentId: parent, replyId: id } : { commentId: id };
      const wasAtEnd = floatingButtons.current?.isAtEnd();
      setTimeout(() => {
        const distance = distanceTo(target.commentId);
        if (distance === 0) return;
        if (isOwn && (parent ? distance < MAX_AUTO_SCROLL : wasAtEnd)) {
          show(target);
          return;
        }
        floatingButtons.current?.showBarMessage({
          label: isOwn ? goToYourReply : seeNewReplies,
          onPress: () => show(target),
          hidesAutomatically: isOwn,
          leadsToEnd: !parent,
        });
        if (!isOwn) floatingButtons.current?.showArrowDown();
      }, LAYOUT_DELAY_MS);
    },
  }));

  if (status === 'loading' && startAt !== 'top') {
    return (
      <View style={styles.page}>
        <FeedSkeleton />
      </View>
    );
  }
  const { at } = start;
  const initialIndex =
    at === 'top' ? 0 : at === 'end' ? comments.length - 1 : getIndex(at.commentId);
  return (
    <View style={styles.page}>
      <FlashList
        key={start.listKey} // remounts the list to start at another comment
        ref={list}
        data={comments}
        // The post is the list's header, and scrolling to index 0 would hide it.
        initialScrollIndex={at === 'top' || initialIndex < 0 ? undefined : initialIndex}
        keyExtractor={getId}
        renderItem={({ item }) => (
          // Rows may have local state, so the key prevents FlashList from reusing them for other comments.
          <CommentRow
            key={item.id}
            comment={item}
            post={thread.post ?? { id: postId }}
            store={store}
            cardProps={cardProps}
          />
        )}
        CellRendererComponent={ListCell}
        drawDistance={800}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          <ThreadPost thread={thread} cardProps={cardProps} onPressOlder={() => void showOlder()} />
        }
        ListEmptyComponent={
          status === 'failed' ? (
            <FailedPage onRetry={() => store.retryInitialRequests(startAt)} />
          ) : status === 'loading' ? (
            <FeedSkeleton />
          ) : (
            <NoComments post={thread.post ?? { id: postId }} isReadOnly={cardProps.isReadOnly} />
          )
        }
        ListFooterComponent={
          newer === null ? null : (
            <NextPageFooter status={newerStatus} onRetry={() => void store.loadNewer()} />
          )
        }
        onEndReachedThreshold={0.25}
        onEndReached={() => {
          if (newerStatus === 'idle') void store.loadNewer();
        }}
        onScroll={({ nativeEvent }) =>
          floatingButtons.current?.updateMetrics({ offset: nativeEvent.contentOffset.y })
        }
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => {
          const isAtEnd = floatingButtons.current?.isAtEnd();
          floatingButtons.current?.updateMetrics({ list: nativeEvent.layout.height });
          // The keyboard has opened, or the text field has grown. The last comment stays visible.
          if (isAtEnd) list.current?.scrollToEnd({ animated: false });
        }}
        onContentSizeChange={(_width, content) =>
          floatingButtons.current?.updateMetrics({ content })
        }
        onViewableItemsChanged={({ viewableItems }) =>
          onSeen(viewableItems.map(({ item }) => item.id))
        }
        viewabilityConfig={constants.VIEWABILITY_CONFIG}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={dismissOnDrag}
      />
      <QVActivityIndicator visible={status === 'moving'} />
      <ThreadFloatingButtons ref={floatingButtons} onPressUp={showTop} onPressDown={showEnd} />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  rows: { paddingBottom: 24 },
});
