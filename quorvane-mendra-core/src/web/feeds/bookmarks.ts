import * as streamBookmarks from '../../stream/bookmarks';
import { convertActivityToThread, processIndividualComment } from './converters';

/** Returns a member's bookmarked posts as display records, or unconverted if `convert` is false. */
export async function getBookmarkedPosts(memberId: string, cursor?: string, convert = true) {
  const { posts, ...page } = await streamBookmarks.getBookmarkedPosts(memberId, cursor);
  return {
    posts: convert ? posts.map((post) => convertActivityToThread(post)) : posts,
    ...page,
  };
}

/** Returns a member's bookmarked comments and replies, with their parents. */
export async function getBookmarkedComments(memberId: string, cursor?: string, convert = true) {
  const { comments, ...page } = await streamBookmarks.getBookmarkedComments(memberId, cursor);
  return {
    comments: comments.map(({ comment, ...parentFields }) => ({
      comment: convert ? processIndividualComment(null, comment) : comment,
      ...parentFields,
    })),
    ...page,
  };
}
