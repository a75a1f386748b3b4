import { getStreamPostDetails } from 'quorvane-mendra-core';
import { useEffect, useEffectEvent, useState, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { feedClient } from '@/services/feeds/feedClient';
import { followFeed } from '@/services/feeds/followFeed';
import { reactionsIn } from '@/services/feeds/reactionsIn';
import type { FeedEvent } from '@/services/feeds/types';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { atMostEvery } from './atMostEvery';
import { oneOf } from './oneOf';
import type { Retries } from './useRetries';

const { errors } = strings;
const { ALL_REACTIONS_FEED_ID, NOTIFICATION_FEED_GROUP_NAME, REACTIONS_FEED_GROUP_NAME } =
  constants;
const COUNT_PERIOD = 5000;

const apologies = [
  errors.realtimeListenerNotLoading1,
  errors.realtimeListenerNotLoading2,
  errors.realtimeListenerNotLoading3,
];

function report(listener: string, failure: unknown): void {
  const text = `STREAM: ${listener} something went wrong, check the console logs: `;
  QVErrorTracker.notify(new Error(text + JSON.stringify(failure)));
}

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

  const onTimeline = useEffectEvent(({ new: arrived }: FeedEvent) => {
    const { oauthId, blockedUserIds, blockedByUserIds } = member();
    const blocked = [...(blockedUserIds ?? []), ...(blockedByUserIds ?? [])];
    const own = arrived.filter(({ actor }) => actor?.id === oauthId);
    const others = arrived.filter(
      ({ actor }) => !actor || (actor.id !== oauthId && !blocked.includes(actor.id)),
    );
    if (isLivePostInView()) list.current?.onInsertActivities([...own, ...others], 1);
    else list.current?.onInsertActivities(own);

    for (const { feedId } of others) if (feedId) void setGroupHasNewPosts(feedId);
    if (others.length > 0) void setShowGroupsBadge(true);
  });

  const onReactions = useEffectEvent((event: FeedEvent) => {
    const { added, removed } = reactionsIn(event);
    for (const { kind, post, reaction } of added) {
      const isOwn = reaction.user_id === member().oauthId;
      if (!reaction.parent) list.current?.onInsertReaction(kind, post, reaction, isOwn);
    }
    for (const { activityId, reactionId } of removed) {
      getStreamPostDetails(activityId).then(
        ({ verb, post }) => list.current?.onDeleteReaction(verb, post, reactionId),
        () => {}, // without an answer nobody knows where it was
      );
    }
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
      retries.offer(name, retry, errors.wereBummedToo, oneOf(apologies));
    const ends = [
      followFeed({
        client,
        feedGroup: 'timeline',
        onEvent: (event) => onTimeline(event),
        onFailure: (_failure, retry) => offerRetry('timeline', retry),
      }),
      followFeed({
        client,
        feedGroup: NOTIFICATION_FEED_GROUP_NAME,
        onEvent: countNotifications,
        onFailure: (failure) => report('HomeFeedContainer notifications listener -', failure),
      }),
      followFeed({
        client,
        feedGroup: REACTIONS_FEED_GROUP_NAME,
        feedId: ALL_REACTIONS_FEED_ID,
        onEvent: (event) => onReactions(event),
        onFailure(failure, retry) {
          report('HomeFeedContainer', failure);
          offerRetry('reactions', retry);
        },
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [hasToken, countNotifications, refreshStreamToken, retries]);
}
