/*
 * Shows bookmarked comments and replies as feed cards and opens their threads. `BookmarksList`
 * loads the rows, and each `CommentRow` adds what depends on the store, such as the right to
 * react, to the handlers shared by the whole list. Pressing a picture in a card sets the state in
 * `BookmarksComments`, which then shows the viewer over the list. Pressing the thread or the reply
 * button leads to `openThreadAt`.
 */
import type { BookmarkedComment } from 'quorvane-mendra-core';
import { useState } from 'react';
import { PictureViewer } from '@/components/images/PictureViewer';
import { FeedActivityCard } from '@/components/posts/card/FeedActivityCard';
import { getGroupCardHandlers } from '@/components/posts/getGroupCardHandlers';
import { useModerationLists } from '@/components/posts/useModerationLists';
import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { bookmarkedComments } from '@/services/bookmarks/readBookmarks';
import { toggleReactionWithToast } from '@/services/bookmarks/toggleReactionWithToast';
import type { FeedUser } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import { getPostMenuItems } from '@/services/members/postMenu';
import { trackDeletion } from '@/services/members/trackDeletion';
import { openThread } from '@/services/navigation/openThread';
import { useAppSelector } from '@/store';
import { BookmarksList } from './BookmarksList';

/** Opens the thread at the bookmarked comment or reply. */
function openThreadAt(
  { comment, parentId, threadId }: BookmarkedComment,
  replyTo?: FeedUser,
): void {
  // A bookmark with a parent is a reply. Reply r1 to comment c1 gives `commentId` c1 and
  // `commentLevel2Id` r1, while a bookmark of c1 itself gives only `commentId` c1. `replyTo` is
  // set only if the reply button was pressed.
  const { id, data } = comment;
  openThread(
    { id: threadId, object: data?.object }, // not the post's text but the comment's: the composer quotes it if the member replies
    {
      homeOrForum: 'home',
      autoScrollToBottom: false,
      commentId: parentId ?? id,
      commentLevel2Id: parentId ? id : undefined,
      feedId: data?.feedId ?? undefined,
      feedName: data?.feedName ?? undefined,
      previousScreen: analyticsEvents.FROM.BOOKMARKS,
      replyTo,
    },
  );
}

/**
 * Builds the handlers that the rows share. The menu and the reaction handler are listed after the
 * spread, so they replace handlers of the same name from `getGroupCardHandlers`.
 */
function createCardProps(openImage: (url: string) => void) {
  const { cardProps, authorMenu } = getGroupCardHandlers({ openImage });
  const getMenu = (comment: PostOrComment) =>
    getPostMenuItems({
      ...authorMenu,
      activityOrReaction: comment,
      onDeleteComment: (item) => trackDeletion(item),
    });
  return {
    ...cardProps,
    getKebabReactionMenu: getMenu,
    onToggleChildReaction: toggleReactionWithToast,
  };
}

interface RowProps {
  bookmark: BookmarkedComment;
  cardProps: ReturnType<typeof createCardProps>;
}

function CommentRow({ bookmark, cardProps }: RowProps) {
  const { comment, parentBlurb, parentAuthorId, threadId } = bookmark;
  // The parent can have another author than the bookmarked comment, so it is checked separately.
  // If that author is blocked or hidden, the row stays but loses its excerpt.
  const isParentHidden = isBlockedOrHidden(parentAuthorId, useModerationLists());
  const groupId = comment.data?.feedId ?? undefined;
  // The group's type and the member's permissions decide this together. It is read from the store
  // in each row, because bookmarks in one list can come from different groups.
  const canReact = useAppSelector(({ community: { groups }, user }) =>
    checkIfUserCanPostInGroup(getGroupTypeFromId(groups, groupId), user.permissions),
  );
  return (
    <FeedActivityCard
      {...cardProps}
      activity={comment}
      parentActivity={{ id: threadId }}
      parentBlurb={isParentHidden ? undefined : parentBlurb}
      homeOrForum="home"
      feedOrThread="feed"
      showReactionsActionBar
      dividerHeight={constants.FEED_DIVIDER_HEIGHT}
      userCanPostPermission={canReact}
      onPressThread={() => openThreadAt(bookmark)}
      onPressReply={(author) => openThreadAt(bookmark, author)}
    />
  );
}

/** Bookmarked comments and replies, each with an excerpt of the text that it replies to. */
export function BookmarksComments() {
  const [imageUrl, setImageUrl] = useState('');
  // Created once, on the first render. That is enough because React never changes the identity of
  // `setImageUrl`, and the rows get the same handlers on each render.
  const [cardProps] = useState(() => createCardProps(setImageUrl));
  return (
    <>
      <BookmarksList
        bookmarks={bookmarkedComments}
        type="comment"
        getKey={({ comment }) => comment.id}
        renderRow={(bookmark) => <CommentRow bookmark={bookmark} cardProps={cardProps} />}
      />
      {imageUrl ? <PictureViewer source={imageUrl} onClose={() => setImageUrl('')} /> : null}
    </>
  );
}
