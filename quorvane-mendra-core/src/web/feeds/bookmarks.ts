import * as stored from '../../stream/bookmarks';
import { convertActivityToThread, processIndividualComment } from './converters';

/** The posts that a member bookmarked, ready to show, or as the service holds them. */
export async function getBookmarkedPosts(memberId: string, cursor?: string, convert = true) {
  const { posts, ...page } = await stored.getBookmarkedPosts(memberId, cursor);
  return {
    posts: convert ? posts.map((post) => convertActivityToThread(post)) : posts,
    ...page,
  };
}

/** The same of comments and replies, each with what it answers. */
export async function getBookmarkedComments(memberId: string, cursor?: string, convert = true) {
  const { comments, ...page } = await stored.getBookmarkedComments(memberId, cursor);
  return {
    comments: comments.map(({ comment, ...place }) => ({
      comment: convert ? processIndividualComment(null, comment) : comment,
      ...place,
    })),
    ...page,
  };
}
