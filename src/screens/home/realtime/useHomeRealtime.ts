import { useEffect, useEffectEvent, useState, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { feedClient } from '@/services/feeds/feedClient';
import { getRealtimeErrorMessage, reportListenerFailure } from '@/services/feeds/feedFailures';
import { subscribeToFeed } from '@/services/feeds/realtime/subscribeToFeed';
import { subscribeToReactions } from '@/services/feeds/realtime/subscribeToReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { FeedEvent } from '@/services/feeds/types';
import { updateNewPostMarks } from '@/services/groups/refreshGroups';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import type { Retries } from '@/services/network/useRetries';
import { isCached } from '@/services/posts/postCache';
import { onOwnPost } from '@/services/posts/ownPosts';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { currentSession } from '@/store/session';
import { throttle } from '@/lib/throttle';

const { errors } = strings;
/** The notification count is fetched at most this often. */
const COUNT_INTERVAL_MS = 5000;

interface Options {
  list: RefObject<FlatFeedHandle | null>;
  /** Whether a pinned live post is on screen. New posts are then inserted below it. */
  isLivePostInView: () => boolean;
  retries: Retries;
}

/** Updates the feed, the notification count and the badge of the groups tab in real time. */
export function useHomeRealtime({ list, isLivePostInView, retries }: Options): void {
  const {
    refreshStreamToken,
    setGroupHasNewPosts,
    setShowGroupsBadge,
    updateUnseenNotificationCount,
  } = useActions();
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const [countNotifications] = useState(() =>
    throttle(COUNT_INTERVAL_MS, () => void updateUnseenNotificationCount()),
  );

  const onTimelineEvent = useEffectEvent(({ new: newPosts, deleted }: FeedEvent) => {
    // Posts that leave the timeline aren't always deleted. Reload them to find out.
    const removedIds = deleted.filter(isCached);
    if (removedIds.length > 0) void refetchPosts(removedIds);

    const { oauthId } = member();
    const ownPosts = newPosts.filter(({ actor }) => actor?.id === oauthId);
    const otherPosts = newPosts.filter(
      ({ actor }) => actor?.id !== oauthId && !isBlockedOrHidden(actor?.id),
    );
    // Without a live post in view, only the member's own posts appear immediately. The others follow with the next refresh.
    if (isLivePostInView()) list.current?.onInsertActivities([...ownPosts, ...otherPosts], 1);
    else list.current?.onInsertActivities(ownPosts);

    for (const { feedId } of otherPosts) if (feedId) void setGroupHasNewPosts(feedId);
    if (otherPosts.length > 0) void setShowGroupsBadge(true);
  });

  /** Called after a lost connection. The posts aren't updated here: `Feed` refetches them itself. */
  const updateBadges = useEffectEvent(() => {
    countNotifications();
    void updateNewPostMarks();
  });

  useEffect(() => {
    // Without a token, there are no realtime events. The effect runs again once the token is in the store.
    if (!hasToken) {
      const fetchToken = async () => {
        const session = currentSession();
        await refreshStreamToken().catch(() => {});
        // The response may lack the token.
        if (session === currentSession() && !member().streamToken)
          retries.addWithAlert('token', fetchToken, errors.general, errors.itsBeingShyTryAgain);
      };
      void fetchToken();
      return undefined;
    }
    const client = () => feedClient(member().streamToken);
    const offerRetry = (name: string, retry: () => void) =>
      retries.addWithAlert(name, retry, errors.wereBummedToo, getRealtimeErrorMessage());
    const cleanups = [
      subscribeToFeed({
        client,
        feedGroup: 'timeline',
        onEvent: (event) => onTimelineEvent(event),
        onFailure: (_failure, retry) => offerRetry('timeline', retry),
      }),
      subscribeToFeed({
        client,
        feedGroup: constants.NOTIFICATION_FEED_GROUP_NAME,
        onEvent: countNotifications,
        onFailure: (failure) =>
          reportListenerFailure(failure, 'HomeFeedContainer notifications listener -'),
      }),
      subscribeToReactions((failure, retry) => {
        reportListenerFailure(failure, 'HomeFeedContainer');
        offerRetry('reactions', retry);
      }),
      onOwnPost((post) => onTimelineEvent({ new: [post], deleted: [] })),
    ];
    const currentClient = client();
    if (currentClient) cleanups.push(onReconnect(currentClient, () => updateBadges()));
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [hasToken, countNotifications, list, refreshStreamToken, retries]);
}
