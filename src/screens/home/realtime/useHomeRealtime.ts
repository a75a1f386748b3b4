import { useEffect, useEffectEvent, useState, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { feedClient } from '@/services/feeds/feedClient';
import { realtimeApology, reportListenerFailure } from '@/services/feeds/feedFailures';
import { followFeed } from '@/services/feeds/realtime/followFeed';
import { followReactions } from '@/services/feeds/realtime/followReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { FeedEvent } from '@/services/feeds/types';
import { markNewGroups } from '@/services/groups/refreshGroups';
import { isOutOfSight } from '@/services/members/isBlocked';
import type { Retries } from '@/services/network/useRetries';
import { isKnown } from '@/services/posts/posts';
import { onOwnPost } from '@/services/posts/ownPosts';
import { readAgain } from '@/services/posts/readAgain';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { atMostEvery } from '@/lib/atMostEvery';

const { errors } = strings;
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
    atMostEvery(COUNT_INTERVAL_MS, () => void updateUnseenNotificationCount()),
  );

  const onTimelineEvent = useEffectEvent(({ new: newPosts, deleted }: FeedEvent) => {
    // Posts that leave the timeline aren't always deleted. Reload them to find out.
    const removedIds = deleted.filter(isKnown);
    if (removedIds.length > 0) void readAgain(removedIds);

    const { oauthId } = member();
    const ownPosts = newPosts.filter(({ actor }) => actor?.id === oauthId);
    const otherPosts = newPosts.filter(
      ({ actor }) => actor?.id !== oauthId && !isOutOfSight(actor?.id),
    );
    if (isLivePostInView()) list.current?.onInsertActivities([...ownPosts, ...otherPosts], 1);
    else list.current?.onInsertActivities(ownPosts);

    for (const { feedId } of otherPosts) if (feedId) void setGroupHasNewPosts(feedId);
    if (otherPosts.length > 0) void setShowGroupsBadge(true);
  });

  /** Updates the notification count and the badge of the groups tab. The feeds update themselves. */
  const updateBadges = useEffectEvent(() => {
    countNotifications();
    void markNewGroups();
  });

  useEffect(() => {
    if (!hasToken) {
      const fetchToken = (): Promise<unknown> =>
        refreshStreamToken().catch(() =>
          retries.offer('token', fetchToken, errors.general, errors.itsBeingShyTryAgain),
        );
      void fetchToken();
      return undefined;
    }
    const client = () => feedClient(member().streamToken);
    const offerRetry = (name: string, retry: () => void) =>
      retries.offer(name, retry, errors.wereBummedToo, realtimeApology());
    const cleanups = [
      followFeed({
        client,
        feedGroup: 'timeline',
        onEvent: (event) => onTimelineEvent(event),
        onFailure: (_failure, retry) => offerRetry('timeline', retry),
      }),
      followFeed({
        client,
        feedGroup: constants.NOTIFICATION_FEED_GROUP_NAME,
        onEvent: countNotifications,
        onFailure: (failure) =>
          reportListenerFailure(failure, 'HomeFeedContainer notifications listener -'),
      }),
      followReactions((failure, retry) => {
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
