import {
  clearStreamClient,
  getBookmarkedArticles,
  getBookmarkedComments,
  getBookmarkedPosts,
  Reaction,
  type BookmarkedArticle,
  type BookmarkedComment,
} from 'quorvane-mendra-core';
import type { FeedActivity } from '@/services/feeds/types';
import { wholeItems, wholeReaction } from '@/services/feeds/wholeRecords';
import { authorOf, type PostOrComment } from '@/services/members/authors';
import { isOutOfSight } from '@/services/members/isBlocked';
import { isGone, takeInPosts, timeOfAsking } from '@/services/posts/posts';
import { onSessionEnd } from '@/services/session/logOut';

onSessionEnd(clearStreamClient); // it reads with the member's token

interface BookmarkPage<Row> {
  rows: Row[];
  hasMore: boolean;
  lastBookmark?: string;
}

/** One of the lists of what a member has kept. */
export interface Bookmarks<Row> {
  read: (memberId: string, cursor?: string) => Promise<BookmarkPage<Row>>;
  /** What blocked and hidden members wrote isn't drawn. */
  isShown: (row: Row) => boolean;
}

const isInSight = (record: PostOrComment): boolean => !isOutOfSight(authorOf(record)?.id);

/** A post that is deleted while it is listed keeps its row. */
export const bookmarkedPosts: Bookmarks<FeedActivity> = {
  async read(memberId, cursor) {
    const asked = timeOfAsking();
    const { posts: kept, ...page } = await getBookmarkedPosts(memberId, cursor);
    const posts = wholeItems<FeedActivity>(kept);
    takeInPosts(posts, asked);
    return { rows: posts, ...page };
  },
  isShown: isInSight,
};

export const bookmarkedComments: Bookmarks<BookmarkedComment> = {
  async read(memberId, cursor) {
    const asked = timeOfAsking();
    const { comments: kept, ...page } = await getBookmarkedComments(memberId, cursor);
    const comments = kept.flatMap(({ comment: read, parentBlurb, ...place }) => {
      const comment = wholeReaction(read);
      const blurb = typeof parentBlurb === 'string' ? parentBlurb : undefined;
      return comment ? [{ comment, parentBlurb: blurb, ...place }] : [];
    });
    takeInPosts(
      comments.map(({ comment }) => comment),
      asked,
    );
    return { rows: comments, ...page };
  },
  isShown: ({ comment }) => !isGone(comment.id) && isInSight(comment),
};

export interface ArticleRow extends BookmarkedArticle {
  /** Stands for the article at the feed service, and holds the member's bookmark. */
  activity: FeedActivity;
}

function standIn(
  { activityId = '', reactionId }: BookmarkedArticle,
  memberId: string,
): FeedActivity {
  const kind = Reaction.BOOKMARK_ARTICLE;
  const bookmark = { id: reactionId ?? '', kind, activity_id: activityId, user_id: memberId };
  const own = reactionId ? [{ ...bookmark, created_at: '' }] : [];
  return { id: activityId, verb: 'article', time: '', own_reactions: { [kind]: own } };
}

export const bookmarkedArticles: Bookmarks<ArticleRow> = {
  async read(memberId, cursor) {
    const asked = timeOfAsking();
    const { articles = [], ...page } = await getBookmarkedArticles(memberId, cursor);
    const rows = articles.map((row) => ({ ...row, activity: standIn(row, memberId) }));
    takeInPosts(
      rows.map(({ activity }) => activity),
      asked,
    );
    return { rows, ...page };
  },
  isShown: () => true,
};
