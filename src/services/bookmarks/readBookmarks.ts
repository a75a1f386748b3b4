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
import { parseFeedItems, parseReaction } from '@/services/feeds/parseFeedRecords';
import { getAuthor, type PostOrComment } from '@/services/members/authors';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import { isDeleted, cachePosts, timestampRequest } from '@/services/posts/postCache';
import { onSessionEnd } from '@/services/session/logOut';

onSessionEnd(clearStreamClient); // it uses the member's token

interface BookmarkPage<Row> {
  rows: Row[];
  hasMore: boolean;
  /** Cursor of the next page. */
  lastBookmark?: string;
}

/** One of the member's lists of bookmarks. */
export interface BookmarkSource<Row> {
  read: (memberId: string, cursor?: string) => Promise<BookmarkPage<Row>>;
  /** False for rows by blocked and hidden members, and for deleted comments. */
  isShown: (row: Row) => boolean;
}

const isVisible = (record: PostOrComment): boolean => !isBlockedOrHidden(getAuthor(record)?.id);

/** If a post is deleted while it is listed, its row stays and says so. That's why `isShown` doesn't check for deleted posts. */
export const bookmarkedPosts: BookmarkSource<FeedActivity> = {
  async read(memberId, cursor) {
    const requestedAt = timestampRequest();
    const { posts: rawPosts, ...page } = await getBookmarkedPosts(memberId, cursor);
    const posts = parseFeedItems<FeedActivity>(rawPosts);
    cachePosts(posts, requestedAt);
    return { rows: posts, ...page };
  },
  isShown: isVisible,
};

export const bookmarkedComments: BookmarkSource<BookmarkedComment> = {
  async read(memberId, cursor) {
    const requestedAt = timestampRequest();
    const { comments: rawComments, ...page } = await getBookmarkedComments(memberId, cursor);
    const comments = rawComments.flatMap(({ comment: rawComment, parentBlurb, ...rest }) => {
      const comment = parseReaction(rawComment);
      const blurb = typeof parentBlurb === 'string' ? parentBlurb : undefined;
      return comment ? [{ comment, parentBlurb: blurb, ...rest }] : [];
    });
    cachePosts(
      comments.map(({ comment }) => comment),
      requestedAt,
    );
    return { rows: comments, ...page };
  },
  isShown: ({ comment }) => !isDeleted(comment.id) && isVisible(comment),
};

export interface ArticleRow extends BookmarkedArticle {
  /** Represents the article at the feed service, and contains the member's bookmark. */
  activity: FeedActivity;
}

/** Creates an article's activity. Its dates are empty, because the back end doesn't return them and the list doesn't show them. */
function createActivity(
  { activityId = '', reactionId }: BookmarkedArticle,
  memberId: string,
): FeedActivity {
  const kind = Reaction.BOOKMARK_ARTICLE;
  const bookmark = { id: reactionId ?? '', kind, activity_id: activityId, user_id: memberId };
  const ownBookmarks = reactionId ? [{ ...bookmark, created_at: '' }] : [];
  return { id: activityId, verb: 'article', time: '', own_reactions: { [kind]: ownBookmarks } };
}

export const bookmarkedArticles: BookmarkSource<ArticleRow> = {
  async read(memberId, cursor) {
    const requestedAt = timestampRequest();
    const { articles = [], ...page } = await getBookmarkedArticles(memberId, cursor);
    const rows = articles.map((row) => ({ ...row, activity: createActivity(row, memberId) }));
    cachePosts(
      rows.map(({ activity }) => activity),
      requestedAt,
    );
    return { rows, ...page };
  },
  isShown: () => true,
};
