import { constants } from '@/resources/constants';
import { authorOf, flattened, isComment, type PostOrComment } from '@/services/members/authors';

const {
  ALL_REACTIONS_FEED_ID,
  NOTIFICATION_FEED_GROUP_NAME,
  REACTIONS_FEED_GROUP_NAME: REACTIONS,
} = constants;

export const bookmarkKind = (target: PostOrComment): string =>
  isComment(target) ? 'bookmarkComment' : 'bookmarkPost';

export const isBookmark = (kind: string): boolean => kind.startsWith('bookmark');

/** What goes with a reaction of the member: where in the thread it stands, and who hears of it. Nobody hears of bookmarks. */
export function reactionTo(target: PostOrComment, kind: string, memberId: string | undefined) {
  const { id, level: above, parent } = flattened(target);
  const level = typeof above === 'number' ? above + 1 : '';
  const author = authorOf(target)?.id;
  const isTold = author && author !== memberId && !isBookmark(kind);
  return {
    data: { level, ...(level === 3 && { grandParent: parent }) },
    options: {
      targetFeeds: [
        `${REACTIONS}:${id}`,
        `${REACTIONS}:${ALL_REACTIONS_FEED_ID}`,
        ...(isTold ? [`${NOTIFICATION_FEED_GROUP_NAME}:${author}`] : []),
      ],
    },
  };
}

/** What a reaction belongs to: the post of a comment, or the comment of a reply. Of some only the id is known. */
export type Parent = PostOrComment | { id: string };

const isWhole = (parent: Parent): parent is PostOrComment => 'verb' in parent || 'kind' in parent;

/** What analytics learns of each reaction and share. */
export function reactionProperties(target: PostOrComment, parent?: Parent) {
  const item = flattened(target);
  const above = parent && (isWhole(parent) ? flattened(parent) : undefined);
  return {
    Type: item.feedName,
    Level: 1 + (Number(above?.level) || Number(item.level) || 0),
    LiveStatus: (parent ? above : item)?.is_pinned_live === true,
    StreamActivityID: (parent ?? item).id,
  };
}
