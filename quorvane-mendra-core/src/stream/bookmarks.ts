import { createOrFilter, FilterType } from '../request';
import { getArticles, type Article } from '../services';
import type { FeedActivity, FeedReaction } from './records';
import {
  filterReactions,
  fullEnrichment,
  undefinedIfDeleted,
  readActivities,
  readReaction,
} from './requests';
import { PAGE_SIZE, Reaction } from './constants';

/** Paging state. Bookmarks outlive their posts and comments, so a page can have fewer records than bookmarks. */
interface BookmarkPage {
  hasMore: boolean;
  /** Cursor of the next page. */
  lastBookmark?: string;
}

export interface BookmarkedComment {
  comment: FeedReaction;
  /** Text of the parent post or comment, unless that was deleted. */
  parentBlurb?: string;
  /** Id of the member who wrote the parent post or comment. */
  parentAuthorId?: string;
  /** Id of the parent comment. Missing for comments on the post itself. */
  parentId?: string;
  threadId: string;
}

export interface BookmarkedArticle {
  /** Id of the activity that represents the article in the feeds. */
  activityId?: string;
  article: Article;
  /** Id of the member's bookmark. */
  reactionId?: string;
}

async function readBookmarks(memberId: string, kind: Reaction, cursor?: string) {
  const { results, next } = await filterReactions({
    user_id: memberId,
    kind,
    ...(cursor && { id_lt: cursor }),
  });
  const page: BookmarkPage = { hasMore: Boolean(next), lastBookmark: results.at(-1)?.id };
  return { bookmarks: results, page };
}

const getPostIds = (reactions: FeedReaction[]): string[] => [
  ...new Set(reactions.map(({ activity_id }) => activity_id)),
];

/** Returns a member's bookmarked posts as records of the feed service. */
export async function getBookmarkedPosts(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { posts: FeedActivity[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_POST, cursor);
  const posts = bookmarks.length > 0 ? await readActivities(getPostIds(bookmarks)) : [];
  return { posts, ...page };
}

/**
 * Loads a comment again, with the signed-in member's own reactions to it: only list requests return those. Returns
 * undefined if the comment was deleted.
 */
async function withOwnChildren(comment: FeedReaction): Promise<FeedReaction | undefined> {
  const { id, parent, activity_id } = comment;
  const response = await undefinedIfDeleted(
    filterReactions({
      ...(parent ? { reaction_id: parent } : { activity_id }),
      id_lte: id,
      limit: 1,
      with_own_children: true,
    }),
  );
  const [first] = response?.results ?? [];
  return first?.id === id ? first : undefined; // otherwise the comment was deleted, and `first` is the next older one
}

const asString = (text: unknown): string | undefined =>
  typeof text === 'string' ? text : undefined;

/** Returns a member's bookmarked comments and replies as records of the feed service. */
export async function getBookmarkedComments(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { comments: BookmarkedComment[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_COMMENT, cursor);
  const bookmarkedComments = await Promise.all(
    bookmarks.map(async ({ parent }) => {
      const comment = parent ? await undefinedIfDeleted(readReaction(parent)) : undefined;
      return comment && withOwnChildren(comment);
    }),
  );
  const comments = bookmarkedComments.filter((comment) => comment !== undefined);

  const topLevelComments = comments.filter(({ parent }) => !parent);
  const posts =
    topLevelComments.length > 0 ? await readActivities(getPostIds(topLevelComments)) : [];
  const getParentFields = async ({
    parent,
    activity_id,
  }: FeedReaction): Promise<Pick<BookmarkedComment, 'parentBlurb' | 'parentAuthorId'>> => {
    if (parent) {
      const parentComment = await undefinedIfDeleted(readReaction(parent));
      return { parentBlurb: parentComment?.data?.object, parentAuthorId: parentComment?.user_id };
    }
    const post = posts.find(({ id }) => id === activity_id);
    return { parentBlurb: asString(post?.object), parentAuthorId: post?.actor?.id };
  };
  return {
    comments: await Promise.all(
      comments.map(async (comment) => ({
        comment,
        ...(await getParentFields(comment)),
        parentId: comment.parent || undefined,
        threadId: comment.activity_id,
      })),
    ),
    ...page,
  };
}

const articleIdOf = ({ object }: FeedActivity): string | undefined =>
  typeof object === 'object' ? object.id : undefined;

/** Returns a member's bookmarked articles, in the order in which `getArticles` returns them, not in that of the bookmarks. */
export async function getBookmarkedArticles(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { articles?: BookmarkedArticle[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_ARTICLE, cursor);
  if (bookmarks.length === 0) return page;
  const activities = await readActivities(getPostIds(bookmarks), {
    ...fullEnrichment,
    limit: PAGE_SIZE,
  });
  const ids = activities.map(articleIdOf).filter((id) => id !== undefined);
  if (ids.length === 0) return page;
  const { items } = await getArticles({
    filters: [
      createOrFilter(ids.map((value) => ({ field: '_id', type: FilterType.EQUAL, value }))),
    ],
  });
  return {
    articles: items?.map((article) => {
      const activity = activities.find((candidate) => articleIdOf(candidate) === article._id);
      const [ownBookmark] = activity?.own_reactions?.[Reaction.BOOKMARK_ARTICLE] ?? [];
      return { activityId: activity?.id, article, reactionId: ownBookmark?.id };
    }),
    ...page,
  };
}
