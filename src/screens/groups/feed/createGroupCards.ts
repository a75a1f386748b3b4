import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { groupCards } from '@/components/posts/groupCards';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FlatRecord, PostOrComment } from '@/services/members/authors';
import { menuEntries, unpin } from '@/services/members/postMenu';
import { reportDeletion } from '@/services/members/reportDeletion';
import type { KnownGroup } from '@/services/navigation/routeParams';
import type { OpenThread } from './openGroupThread';

const { EMAIL_DIGEST_POST, GROUPS } = analyticsEvents;

interface Place {
  group: KnownGroup;
  openThread: OpenThread;
  openPicture: (address: string) => void;
  edit: (post: FlatRecord) => void;
  /** The list has a new first post. */
  onPinned: () => void;
}

/** A comment leads to the thread that it stands in. */
const postOf = (record: PostOrComment | { id: string }) =>
  'activity_id' in record ? { id: record.activity_id } : record;

/** What the posts of a group can do. It is made once, so that no card is drawn again for it. */
export function createGroupCards({ group, openThread, openPicture, edit, onPinned }: Place) {
  const { id: feedId, name: feedName } = group;
  const common = groupCards({ feedId, feedName, openPicture });

  const onDeleteActivity = (post: FlatRecord): void => reportDeletion(post, 'N/A');

  const cardProps = {
    ...common.cardProps,
    homeOrForum: 'forum',
    feedOrThread: 'feed',
    onPressThread: (record) => openThread(postOf(record)),
    onPressReply: (author, record) => openThread(postOf(record), author),
    getKebabReactionMenu: (comment) =>
      menuEntries({ ...common.authorMenu, activityOrReaction: comment }),
    getKebabActivityMenu: (post) =>
      menuEntries({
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
        onUnpromoteActivity: () => {},
      }),
  } satisfies Partial<FeedActivityCardProps>;
  return { cardProps, onDeleteActivity };
}
