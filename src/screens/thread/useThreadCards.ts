import { useMemo } from 'react';
import type { FeedActivityCardProps } from '@/components/posts/card/FeedActivityCard';
import { getGroupCardHandlers } from '@/components/posts/getGroupCardHandlers';
import { isReadOnly } from '@/lib/groupRules';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { getPostMenuItems } from '@/services/members/postMenu';
import { trackDeletion } from '@/services/members/trackDeletion';
import { canWriteInGroup, useAppSelector } from '@/store';
import type { ThreadStore } from './state/ThreadStore';
import type { ThreadComposer } from './createComposer';

interface Thread {
  store: ThreadStore;
  feedId?: string;
  feedName?: string;
  groupType?: string;
  homeOrForum: 'home' | 'forum';
  openPicture: (url: string) => void;
  composer: Pick<ThreadComposer, 'insertMention' | 'startReply' | 'startEdit'>;
  /** Closes the screen after the post was deleted. */
  closeScreen: () => void;
}

/** Props that all cards of a thread have in common. */
export type ThreadCardProps = Omit<FeedActivityCardProps, 'activity'>;

/** Creates the cards' event handlers. Called once per group, so that new handlers don't re-render the cards. */
function createActions({ store, feedId, feedName, homeOrForum, ...thread }: Thread) {
  const { composer, openPicture, closeScreen } = thread;
  const { cardProps, authorMenu } = getGroupCardHandlers({
    feedId,
    feedName,
    openImage: openPicture,
    mention: composer.insertMention,
  });
  const menuHandlers = { ...authorMenu, onEditPressed: composer.startEdit };
  return {
    ...cardProps,
    homeOrForum,
    feedOrThread: 'thread',
    onToggleReaction: store.toggleReaction,
    onToggleChildReaction: store.toggleReaction,
    onPressReply: composer.startReply,
    getKebabMenu: (post) =>
      getPostMenuItems({
        ...menuHandlers,
        activityOrReaction: post,
        onDeleteActivity(activity) {
          notificationEventBus.trigger('GROUP_DELETED_ACTIIVITY_LISTENER', { activity });
          closeScreen();
        },
        onPromoteActivity({ id }) {
          QVAnalytics.event(analyticsEvents.EMAIL_DIGEST_POST, { Property: id });
        },
        // Nothing to track here, but the menu hides "Un-Promote" if there is no handler.
        onUnpromoteActivity: () => {},
      }),
    getKebabReactionMenu: (comment) =>
      getPostMenuItems({
        ...menuHandlers,
        activityOrReaction: comment,
        activity: store.getState().post ?? undefined,
        onDeleteComment: (item) => trackDeletion(item),
      }),
  } satisfies ThreadCardProps;
}

/** Returns the props for the cards of the post, its comments and their replies. */
export function useThreadCards(thread: Thread): ThreadCardProps {
  const { feedId, groupType } = thread;
  // oxlint-disable-next-line react/exhaustive-deps -- the other values never change
  const actions = useMemo(() => createActions(thread), [feedId]);
  const userCanPostPermission = useAppSelector((state) =>
    canWriteInGroup(state, feedId, groupType),
  );
  const isArchived = useAppSelector(({ community }) => isReadOnly(community.groups, feedId));
  return useMemo(
    () => ({ ...actions, userCanPostPermission, isReadOnly: isArchived }),
    [actions, userCanPostPermission, isArchived],
  );
}
