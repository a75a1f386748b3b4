import { createOrFilter, FilterType } from '../request';
import { getArticles, type Article } from '../services';
import type { FeedActivity, FeedReaction } from './records';
import { filterReactions, fullEnrichment, ifThere, readActivities, readReaction } from './requests';
import { PAGE_SIZE, Reaction } from './vocabulary';

/** Where a page of bookmarks ends. A bookmark outlives what it was set on, so a page may hold fewer records than bookmarks. */
interface BookmarkPage {
  hasMore: boolean;
  /** The cursor of the page that follows. */
  lastBookmark?: string;
}

export interface BookmarkedComment {
  comment: FeedReaction;
  /** The text of what the comment answers, unless that was deleted. */
  parentBlurb?: string;
  /** Of a reply: the comment it answers. */
  parentId?: string;
  threadId: string;
}

export interface BookmarkedArticle {
  /** The activity that stands for the article. */
  activityId?: string;
  article: Article;
  /** The member's own bookmark. */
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

const postsOf = (reactions: FeedReaction[]): string[] => [
  ...new Set(reactions.map(({ activity_id }) => activity_id)),
];

/** The posts that a member bookmarked, as the service holds them. */
export async function getBookmarkedPosts(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { posts: FeedActivity[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_POST, cursor);
  const posts = bookmarks.length > 0 ? await readActivities(postsOf(bookmarks)) : [];
  return { posts, ...page };
}

/** Only a list tells what the member did to a comment. */
async function withOwnChildren(comment: FeedReaction): Promise<FeedReaction | undefined> {
  const { id, parent, activity_id } = comment;
  const found = await ifThere(
    filterReactions({
      ...(parent ? { reaction_id: parent } : { activity_id }),
      id_lte: id,
      limit: 1,
      with_own_children: true,
    }),
  );
  const [first] = found?.results ?? [];
  return first?.id === id ? first : undefined; // else it is the next older one
}

const textOf = (text: unknown): string | undefined => (typeof text === 'string' ? text : undefined);

/** The comments and replies that a member bookmarked, as the service holds them. */
export async function getBookmarkedComments(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { comments: BookmarkedComment[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_COMMENT, cursor);
  const bookmarked = await Promise.all(
    bookmarks.map(async ({ parent }) => {
      const comment = parent ? await ifThere(readReaction(parent)) : undefined;
      return comment && withOwnChildren(comment);
    }),
  );
  const comments = bookmarked.filter((comment) => comment !== undefined);

  const onPosts = comments.filter(({ parent }) => !parent);
  const posts = onPosts.length > 0 ? await readActivities(postsOf(onPosts)) : [];
  const answeredBy = async ({ parent, activity_id }: FeedReaction): Promise<string | undefined> =>
    parent
      ? (await ifThere(readReaction(parent)))?.data?.object
      : textOf(posts.find(({ id }) => id === activity_id)?.object);
  return {
    comments: await Promise.all(
      comments.map(async (comment) => ({
        comment,
        parentBlurb: await answeredBy(comment),
        parentId: comment.parent || undefined,
        threadId: comment.activity_id,
      })),
    ),
    ...page,
  };
}

const articleIdOf = ({ object }: FeedActivity): string | undefined =>
  typeof object === 'object' ? object.id : undefined;

/** The articles that a member bookmarked, in the order in which the admin service lists them. */
export async function getBookmarkedArticles(
  memberId: string,
  cursor?: string,
): Promise<BookmarkPage & { articles?: BookmarkedArticle[] }> {
  const { bookmarks, page } = await readBookmarks(memberId, Reaction.BOOKMARK_ARTICLE, cursor);
  if (bookmarks.length === 0) return page;
  const activities = await readActivities(postsOf(bookmarks), {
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
      const activity = activities.find((one) => articleIdOf(one) === article._id);
      const [own] = activity?.own_reactions?.[Reaction.BOOKMARK_ARTICLE] ?? [];
      return { activityId: activity?.id, article, reactionId: own?.id };
    }),
    ...page,
  };
}
