import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { getGroupCardHandlers } from '@/components/posts/getGroupCardHandlers';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FlatRecord, PostOrComment } from '@/services/members/authors';
import { getPostMenuItems, unpin } from '@/services/members/postMenu';
import { trackDeletion } from '@/services/members/trackDeletion';
import type { PartialGroup } from '@/services/navigation/routeParams';
import type { OpenThread } from './openGroupThread';

const { EMAIL_DIGEST_POST, GROUPS } = analyticsEvents;

interface Options {
  group: PartialGroup;
  openThread: OpenThread;
  openPicture: (url: string) => void;
  edit: (post: FlatRecord) => void;
  /** Called when a post is pinned, because the list then starts with it. */
  onPinned: () => void;
}

/** Returns the post that a comment belongs to, with nothing but its id. Posts are returned unchanged. */
const getPost = (record: PostOrComment | { id: string }) =>
  'activity_id' in record ? { id: record.activity_id } : record;

/** Returns the props and menus for the posts of a group. Memoize them, so that the posts don't re-render. */
export function createGroupCards({ group, openThread, openPicture, edit, onPinned }: Options) {
  const { id: feedId, name: feedName } = group;
  const common = getGroupCardHandlers({ feedId, feedName, openImage: openPicture });

  const onDeleteActivity = (post: FlatRecord): void => trackDeletion(post, 'N/A');

  const cardProps = {
    ...common.cardProps,
    homeOrForum: 'forum',
    feedOrThread: 'feed',
    onPressThread: (record) => openThread(getPost(record)),
    onPressReply: (author, record) => openThread(getPost(record), author),
    getKebabReactionMenu: (comment) =>
      getPostMenuItems({ ...common.authorMenu, activityOrReaction: comment }),
    getKebabActivityMenu: (post) =>
      getPostMenuItems({
        ...common.authorMenu,
        activityOrReaction: post,
        onDeleteActivity,
        onEditPressed: edit,
        unpinMessage: (item) => void unpin(feedId, item),
        onPinActivity: () => {
          onPinned();
          QVAnalytics.event(GROUPS.PIN_RECOMMENDED, { Type: feedName });
        },
        onPinLiveActivity: ({ id }) => {
          onPinned();
          QVAnalytics.event(GROUPS.PIN_LIVE, { Type: feedName, StreamActivityID: id });
        },
        onPromoteActivity: ({ id }) => QVAnalytics.event(EMAIL_DIGEST_POST, { Property: id }),
        // Nothing to track here, but the menu hides "Un-Promote" if there is no handler.
        onUnpromoteActivity: () => {},
      }),
  } satisfies Partial<FeedActivityCardProps>;
  return { cardProps, onDeleteActivity };
}
