import type { RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { groupCards } from '@/components/posts/groupCards';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FlatRecord, PostOrComment } from '@/services/members/authors';
import { menuEntries } from '@/services/members/postMenu';
import { reportDeletion } from '@/services/members/reportDeletion';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { actions } from '@/services/session/appStore';
import type { OpenThread } from './openGroupThread';

const { EMAIL_DIGEST_POST, GROUPS } = analyticsEvents;

interface Feed {
  group: KnownGroup;
  feed: RefObject<FlatFeedHandle | null>;
  openThread: OpenThread;
  openPicture: (address: string) => void;
  edit: (post: FlatRecord) => void;
}

/** A comment leads to the thread that it stands in. */
const postOf = (record: PostOrComment | { id: string }) =>
  'activity_id' in record ? { id: record.activity_id } : record;

/** What the posts of a group can do. It is made once, so that no card is drawn again for it. */
export function createGroupCards({ group, feed, openThread, openPicture, edit }: Feed) {
  const { id: feedId, name: feedName } = group;
  const common = groupCards({ feedId, feedName, openPicture });

  const onDeleteActivity = (post: FlatRecord): void => {
    feed.current?.onDeleteActivity(post);
    reportDeletion(post, 'N/A');
  };

  async function unpin(post: FlatRecord): Promise<void> {
    try {
      await actions().unpinActivity(feedId, post.id, post.is_pinned_live);
    } catch (failure) {
      const message = failure instanceof Error ? failure.message : '';
      void QVAlerts.showAlert(strings.errors.somethingWentWrong, message);
      return;
    }
    if (post.is_pinned_live) feed.current?.onUnpinLiveActivity(post);
    else feed.current?.onUnpinActivity(post);
  }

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
        unpinMessage: (item) => void unpin(item),
        onPinActivity(item) {
          QVAnalytics.event(GROUPS.PIN_RECOMMENDED, { Type: feedName });
          feed.current?.onPinActivity(item);
        },
        onPinLiveActivity(item) {
          QVAnalytics.event(GROUPS.PIN_LIVE, { Type: feedName, StreamActivityID: item.id });
          feed.current?.onPinLiveActivity(item);
        },
        onPromoteActivity(item) {
          QVAnalytics.event(EMAIL_DIGEST_POST, { Property: item.id });
          feed.current?.onPromoteActivity(item);
        },
        onUnpromoteActivity: (item) => feed.current?.onUnpromoteActivity(item),
      }),
  } satisfies Partial<FeedActivityCardProps>;
  return { cardProps, onDeleteActivity };
}
