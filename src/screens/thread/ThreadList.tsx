import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useImperativeHandle, useRef, type Ref } from 'react';
import { View } from 'react-native';
import { FeedSkeleton } from '@/components/feeds/states/FeedSkeleton';
import { FailedPage } from '@/components/states/PageNotice';
import { FeedMore } from '@/components/feeds/states/FeedMore';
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
import { ThreadFloats, type ThreadFloatsHandle } from './ThreadFloats';
import { ThreadPost } from './ThreadPost';
import type { ThreadCardProps } from './useThreadCards';

/** What has been added is laid out by then. */
const LAYOUT_TIME = 100;
/** Of a screen. So little is scrolled without asking. */
const NEAR = 0.25;
const { goToYourReply, seeNewReplies } = strings.groups;

type Target = Exclude<StartAt, string>;

export interface ThreadListHandle {
  /** Brings a comment, or a reply to it, into view. */
  show: (target: Target) => void;
  /** Leads to a comment or reply that has just been written. */
  announce: (written: FeedReaction, isOwn: boolean) => void;
}

interface Props {
  ref: Ref<ThreadListHandle>;
  postId: string;
  thread: ThreadState;
  store: ThreadStore;
  startAt: StartAt;
  card: ThreadCardProps;
  onSeen: (ids: readonly string[]) => void;
}

const idOf = ({ id }: { id: string }) => id;

/** The post and what is said about it, in the order it was written. */
export function ThreadList({ ref, postId, thread, store, startAt, card, onSeen }: Props) {
  const styles = useStyles();
  const list = useRef<FlashListRef<ThreadComment>>(null);
  const floats = useRef<ThreadFloatsHandle>(null);
  const { comments, start, status, newer, newerStatus } = thread;

  // Comments may have come since the list was drawn.
  const placeOf = (id: string) => store.getState().comments.findIndex((known) => known.id === id);

  const show = (target: Target) => {
    const index = placeOf(target.commentId);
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
  /** The comments in view keep their place, except right below the post: it stays, and they go on from there. */
  const showOlder = async () => {
    await store.loadOlder();
    if (floats.current?.isAtTop()) setTimeout(showTop, LAYOUT_TIME);
  };

  /** How far above or below the screen the end of a comment's row is, measured in screens. */
  const distanceTo = (id: string): number => {
    const row = list.current?.getLayout(placeOf(id));
    if (!list.current || !row) return Infinity;
    const { height } = list.current.getWindowSize();
    const end = list.current.getFirstItemOffset() + row.y + row.height;
    const below = end - list.current.getAbsoluteLastScrollOffset();
    return Math.max(0, -below, below - height) / height;
  };

  useImperativeHandle(ref, () => ({
    show,
    announce({ id, parent }, isOwn) {
      const target = parent ? { commentId: parent, replyId: id } : { commentId: id };
      const wasAtEnd = floats.current?.isAtEnd();
      setTimeout(() => {
        const distance = distanceTo(target.commentId);
        if (distance === 0) return;
        if (isOwn && (parent ? distance < NEAR : wasAtEnd)) {
          show(target);
          return;
        }
        floats.current?.offer({
          label: isOwn ? goToYourReply : seeNewReplies,
          onPress: () => show(target),
          isBrief: isOwn,
          leadsToEnd: !parent,
        });
        if (!isOwn) floats.current?.showArrowDown();
      }, LAYOUT_TIME);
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
  const first = at === 'top' ? 0 : at === 'end' ? comments.length - 1 : placeOf(at.commentId);
  return (
    <View style={styles.page}>
      <FlashList
        key={start.turn} // all rows are others now
        ref={list}
        data={comments}
        // At the top stands the post.
        initialScrollIndex={at === 'top' || first < 0 ? undefined : first}
        keyExtractor={idOf}
        renderItem={({ item }) => (
          // A row may hold something of its own, so it never becomes that of another comment.
          <CommentRow
            key={item.id}
            comment={item}
            post={thread.post ?? { id: postId }}
            store={store}
            card={card}
          />
        )}
        CellRendererComponent={ListCell}
        drawDistance={800}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          <ThreadPost thread={thread} card={card} onPressOlder={() => void showOlder()} />
        }
        ListEmptyComponent={
          status === 'failed' ? (
            <FailedPage onRetry={() => store.again(startAt)} />
          ) : status === 'loading' ? (
            <FeedSkeleton />
          ) : (
            <NoComments post={thread.post ?? { id: postId }} isReadOnly={card.isReadOnly} />
          )
        }
        ListFooterComponent={
          newer === null ? null : (
            <FeedMore status={newerStatus} onRetry={() => void store.loadNewer()} />
          )
        }
        onEndReachedThreshold={0.25}
        onEndReached={() => {
          if (newerStatus === 'idle') void store.loadNewer();
        }}
        onScroll={({ nativeEvent }) =>
          floats.current?.measured({ offset: nativeEvent.contentOffset.y })
        }
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => {
          const isAtEnd = floats.current?.isAtEnd();
          floats.current?.measured({ list: nativeEvent.layout.height });
          // The keyboard has come, or the text has grown.
          if (isAtEnd) list.current?.scrollToEnd({ animated: false });
        }}
        onContentSizeChange={(_width, content) => floats.current?.measured({ content })}
        onViewableItemsChanged={({ viewableItems }) =>
          onSeen(viewableItems.map(({ item }) => item.id))
        }
        viewabilityConfig={constants.VIEWABILITY_CONFIG}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={dismissOnDrag}
      />
      <QVActivityIndicator visible={status === 'moving'} />
      <ThreadFloats ref={floats} onPressUp={showTop} onPressDown={showEnd} />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  rows: { paddingBottom: 24 },
});
