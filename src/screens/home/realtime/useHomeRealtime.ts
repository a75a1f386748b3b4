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
const COUNT_PERIOD = 5000;

interface Home {
  list: RefObject<FlatFeedHandle | null>;
  /** A pinned live post is on screen. New posts go below it. */
  isLivePostInView: () => boolean;
  retries: Retries;
}

/** Keeps the home list, the bell and the groups tab up to date while the screen is there. */
export function useHomeRealtime({ list, isLivePostInView, retries }: Home): void {
  const {
    refreshStreamToken,
    setGroupHasNewPosts,
    setShowGroupsBadge,
    updateUnseenNotificationCount,
  } = useActions();
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const [countNotifications] = useState(() =>
    atMostEvery(COUNT_PERIOD, () => void updateUnseenNotificationCount()),
  );

  const onTimeline = useEffectEvent(({ new: arrived, deleted }: FeedEvent) => {
    // They may be deleted, or only no longer in the timeline.
    const missing = deleted.filter(isKnown);
    if (missing.length > 0) void readAgain(missing);

    const { oauthId } = member();
    const own = arrived.filter(({ actor }) => actor?.id === oauthId);
    const others = arrived.filter(({ actor }) => actor?.id !== oauthId && !isOutOfSight(actor?.id));
    if (isLivePostInView()) list.current?.onInsertActivities([...own, ...others], 1);
    else list.current?.onInsertActivities(own);

    for (const { feedId } of others) if (feedId) void setGroupHasNewPosts(feedId);
    if (others.length > 0) void setShowGroupsBadge(true);
  });

  /** The marks of the bell and the groups tab. The lists see to themselves. */
  const catchUp = useEffectEvent(() => {
    countNotifications();
    void markNewGroups();
  });

  useEffect(() => {
    if (!hasToken) {
      const ask = (): Promise<unknown> =>
        refreshStreamToken().catch(() =>
          retries.offer('token', ask, errors.general, errors.itsBeingShyTryAgain),
        );
      void ask();
      return undefined;
    }
    const client = () => feedClient(member().streamToken);
    const offerRetry = (name: string, retry: () => void) =>
      retries.offer(name, retry, errors.wereBummedToo, realtimeApology());
    const ends = [
      followFeed({
        client,
        feedGroup: 'timeline',
        onEvent: (event) => onTimeline(event),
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
      onOwnPost((post) => onTimeline({ new: [post], deleted: [] })),
    ];
    const connected = client();
    if (connected) ends.push(onReconnect(connected, () => catchUp()));
    return () => {
      for (const end of ends) end();
    };
  }, [hasToken, countNotifications, list, refreshStreamToken, retries]);
}
