import { constants } from '@/resources/constants';
import {
  getAuthor,
  flattenRecord,
  isComment,
  type PostOrComment,
} from '@/services/members/authors';

const {
  ALL_REACTIONS_FEED_ID,
  NOTIFICATION_FEED_GROUP_NAME,
  REACTIONS_FEED_GROUP_NAME: REACTIONS,
} = constants;

export const getBookmarkKind = (target: PostOrComment): string =>
  isComment(target) ? 'bookmarkComment' : 'bookmarkPost';

export const isBookmark = (kind: string): boolean => kind.startsWith('bookmark');

/**
 * Returns the data and options for adding the member's reaction. The author is notified, except of bookmarks and of reactions
 * to their own posts.
 */
export function createReactionParams(
  target: PostOrComment,
  kind: string,
  memberId: string | undefined,
) {
  const { id, level: targetLevel, parent } = flattenRecord(target);
  const level = typeof targetLevel === 'number' ? targetLevel + 1 : '';
  const authorId = getAuthor(target)?.id;
  const shouldNotify = authorId && authorId !== memberId && !isBookmark(kind);
  return {
    // `level` is 1 for a reaction to a post, 2 to a comment and 3 to a reply. `grandParent` is the comment above the reply.
    data: { level, ...(level === 3 && { grandParent: parent }) },
    options: {
      targetFeeds: [
        `${REACTIONS}:${id}`,
        `${REACTIONS}:${ALL_REACTIONS_FEED_ID}`,
        ...(shouldNotify ? [`${NOTIFICATION_FEED_GROUP_NAME}:${authorId}`] : []),
      ],
    },
  };
}

/** The post of a comment, or the comment of a reply. Sometimes only its id is known. */
export type Parent = PostOrComment | { id: string };

const isFullRecord = (parent: Parent): parent is PostOrComment =>
  'verb' in parent || 'kind' in parent;

/** Returns the analytics properties of a reaction or share. */
export function getReactionProperties(target: PostOrComment, parent?: Parent) {
  const item = flattenRecord(target);
  const parentItem = parent && (isFullRecord(parent) ? flattenRecord(parent) : undefined);
  return {
    Type: item.feedName,
    Level: 1 + (Number(parentItem?.level) || Number(item.level) || 0),
    LiveStatus: (parent ? parentItem : item)?.is_pinned_live === true,
    StreamActivityID: (parent ?? item).id,
  };
}
