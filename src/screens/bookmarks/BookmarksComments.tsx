import type { BookmarkedComment } from 'quorvane-mendra-core';
import { useState } from 'react';
import { PictureViewer } from '@/components/images/PictureViewer';
import { FeedActivityCard } from '@/components/posts/card/FeedActivityCard';
import { groupCards } from '@/components/posts/groupCards';
import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { bookmarkedComments } from '@/services/bookmarks/readBookmarks';
import { toggleHere } from '@/services/bookmarks/toggleHere';
import type { FeedUser } from '@/services/feeds/types';
import type { PostOrComment } from '@/services/members/authors';
import { menuEntries } from '@/services/members/postMenu';
import { reportDeletion } from '@/services/members/reportDeletion';
import { openThread } from '@/services/navigation/openThread';
import { useAppSelector } from '@/store';
import { BookmarksList } from './BookmarksList';

/** At the comment; a reply below the comment that it answers. */
function openAt({ comment, parentId, threadId }: BookmarkedComment, replyTo?: FeedUser): void {
  const { id, data } = comment;
  openThread(
    { id: threadId, object: data?.object }, // the text is what an answer refers to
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

function createCards(openPicture: (address: string) => void) {
  const { cardProps, authorMenu } = groupCards({ openPicture });
  const getMenu = (comment: PostOrComment) =>
    menuEntries({
      ...authorMenu,
      activityOrReaction: comment,
      onDeleteComment: (item) => reportDeletion(item),
    });
  return { ...cardProps, getKebabReactionMenu: getMenu, onToggleChildReaction: toggleHere };
}

interface RowProps {
  kept: BookmarkedComment;
  cards: ReturnType<typeof createCards>;
}

function CommentRow({ kept, cards }: RowProps) {
  const { comment, parentBlurb, threadId } = kept;
  const groupId = comment.data?.feedId ?? undefined;
  const canReact = useAppSelector(({ community: { groups }, user }) =>
    checkIfUserCanPostInGroup(getGroupTypeFromId(groups, groupId), user.permissions),
  );
  return (
    <FeedActivityCard
      {...cards}
      activity={comment}
      parentActivity={{ id: threadId }}
      parentBlurb={parentBlurb}
      homeOrForum="home"
      feedOrThread="feed"
      showReactionsActionBar
      dividerHeight={constants.FEED_DIVIDER_HEIGHT}
      userCanPostPermission={canReact}
      onPressThread={() => openAt(kept)}
      onPressReply={(author) => openAt(kept, author)}
    />
  );
}

/** The comments and replies that the member has kept, each below what it answers. */
export function BookmarksComments() {
  const [picture, setPicture] = useState('');
  const [cards] = useState(() => createCards(setPicture));
  return (
    <>
      <BookmarksList
        bookmarks={bookmarkedComments}
        type="comment"
        keyOf={({ comment }) => comment.id}
        renderRow={(kept) => <CommentRow kept={kept} cards={cards} />}
      />
      {picture ? <PictureViewer source={picture} onClose={() => setPicture('')} /> : null}
    </>
  );
}
