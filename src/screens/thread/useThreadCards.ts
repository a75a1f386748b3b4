import { useMemo } from 'react';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { groupCards } from '@/components/posts/groupCards';
import { isReadOnly } from '@/lib/groupRules';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { menuEntries } from '@/services/members/postMenu';
import { reportDeletion } from '@/services/members/reportDeletion';
import { mayWriteIn, useAppSelector } from '@/store';
import type { ThreadStore } from './state/ThreadStore';
import type { ThreadComposer } from './createComposer';

interface Thread {
  store: ThreadStore;
  feedId?: string;
  feedName?: string;
  groupType?: string;
  homeOrForum: 'home' | 'forum';
  openPicture: (address: string) => void;
  composer: Pick<ThreadComposer, 'mention' | 'reply' | 'edit'>;
  /** The post is gone. */
  leave: () => void;
}

/** What all cards of a thread have in common. */
export type ThreadCardProps = Omit<FeedActivityCardProps, 'activity'>;

/** What the cards can do. It is made once for a group, so that no card is drawn again for it. */
function createActions({ store, feedId, feedName, homeOrForum, ...thread }: Thread) {
  const { composer, openPicture, leave } = thread;
  const { cardProps, authorMenu } = groupCards({
    feedId,
    feedName,
    openPicture,
    mention: composer.mention,
  });
  const about = { ...authorMenu, onEditPressed: composer.edit };
  return {
    ...cardProps,
    homeOrForum,
    feedOrThread: 'thread',
    onToggleReaction: store.toggle,
    onToggleChildReaction: store.toggle,
    onPressReply: composer.reply,
    getKebabMenu: (post) =>
      menuEntries({
        ...about,
        activityOrReaction: post,
        onDeleteActivity(activity) {
          notificationEventBus.trigger('GROUP_DELETED_ACTIIVITY_LISTENER', { activity });
          leave();
        },
        onPromoteActivity({ id }) {
          QVAnalytics.event(analyticsEvents.EMAIL_DIGEST_POST, { Property: id });
        },
        onUnpromoteActivity: () => {},
      }),
    getKebabReactionMenu: (comment) =>
      menuEntries({
        ...about,
        activityOrReaction: comment,
        activity: store.getState().post ?? undefined,
        onDeleteComment: (item) => reportDeletion(item),
      }),
  } satisfies ThreadCardProps;
}

/** How the post, the comments and the replies behave in this thread. */
export function useThreadCards(thread: Thread): ThreadCardProps {
  const { feedId, groupType } = thread;
  // oxlint-disable-next-line react/exhaustive-deps -- the rest stays what it is
  const actions = useMemo(() => createActions(thread), [feedId]);
  const userCanPostPermission = useAppSelector((state) => mayWriteIn(state, feedId, groupType));
  const isArchived = useAppSelector(({ community }) => isReadOnly(community.groups, feedId));
  return useMemo(
    () => ({ ...actions, userCanPostPermission, isReadOnly: isArchived }),
    [actions, userCanPostPermission, isArchived],
  );
}
