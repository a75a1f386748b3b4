/*
 * Renders one comment through the chat message card, with the post as its parent. The row keeps no
 * state: when the card asks for older or newer replies, it passes the record on to the store. As
 * it is memoized, it renders again only if a prop is a different object, so a comment that is
 * changed in place would stay as it was on the screen.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GroupChatMessageWithReactions } from '@/components/posts/GroupChatMessageWithReactions';
import type { FeedActivity } from '@/services/feeds/types';
import { getLoadedReplies } from './state/replies';
import type { ThreadComment } from './state/threadState';
import type { ThreadStore } from './state/ThreadStore';
import type { ThreadCardProps } from './useThreadCards';

interface Props {
  comment: ThreadComment;
  post: FeedActivity | { id: string };
  store: ThreadStore;
  /** Only changes when all rows must re-render. */
  cardProps: ThreadCardProps;
}

/** A comment with its replies. */
export const CommentRow = memo(function CommentRow({ comment, post, store, cardProps }: Props) {
  // Counts `new_comments` too: with no loaded replies and two new ones, the row still gets its
  // padding.
  const hasReplies = getLoadedReplies(comment).length > 0 || Boolean(comment.new_comments?.length);
  return (
    // Separates the replies from the next comment.
    <View style={hasReplies && styles.withReplies}>
      <GroupChatMessageWithReactions
        {...cardProps}
        activity={comment}
        parentActivity={post}
        level={1} // its replies get level 2
        showReactionsActionBar
        truncateTextForReplyTeaser={false}
        reactionCount={getLoadedReplies(comment).length}
        onPressLoadPreviousReactions={(record) => void store.loadOlderReplies(record)}
        onPressLoadNextReactions={(record) => void store.loadNewerReplies(record)}
      />
    </View>
  );
});

const styles = StyleSheet.create({ withReplies: { paddingBottom: 12 } });
