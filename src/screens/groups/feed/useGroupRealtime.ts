import { useEffect, useEffectEvent, useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import type { GroupFeedListHandle } from '@/components/messageList/GroupFeedList';
import { useAppEvent } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { feedClient } from '@/services/feeds/feedClient';
import { realtimeApology, reportListenerFailure } from '@/services/feeds/feedFailures';
import { followFeed } from '@/services/feeds/realtime/followFeed';
import { followReactions } from '@/services/feeds/realtime/followReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { FeedEvent } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import { isOutOfSight } from '@/services/members/isBlocked';
import type { Retries } from '@/services/network/useRetries';
import { onOwnPost } from '@/services/posts/ownPosts';
import { noteDeletion } from '@/services/posts/posts';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';

interface Group {
  groupId: string;
  list: RefObject<GroupFeedListHandle | null>;
  feed: RefObject<FlatFeedHandle | null>;
  /** A post of the group was deleted in its thread. */
  onDeleted: (post: FlatRecord) => void;
  retries: Retries;
}

/** Keeps the list of a group up to date while its screen is there. */
export function useGroupRealtime({ groupId, list, feed, onDeleted, retries }: Group): void {
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const { validateUserToken } = useActions();
  const isCheckingToken = useRef(false);

  useAppEvent('GROUP_DELETED_ACTIIVITY_LISTENER', ({ activity }) => {
    if (activity.feedId === groupId) onDeleted(activity);
  });

  const onPosts = useEffectEvent(({ new: arrived, deleted }: FeedEvent) => {
    const posts = arrived.filter(({ actor }) => !isOutOfSight(actor?.id));
    if (posts.length > 0) list.current?.insert(posts);
    for (const id of deleted) noteDeletion(id);
  });

  /** The posts of somebody whose account is closed are taken away: it may be the member's own. */
  const onOwnPosts = useEffectEvent(async ({ deleted }: FeedEvent) => {
    if (deleted.length === 0 || isCheckingToken.current) return;
    isCheckingToken.current = true;
    await validateUserToken().catch(() => {}); // reported where it failed
    isCheckingToken.current = false;
  });

  useEffect(() => {
    if (!hasToken) return undefined;
    const client = () => feedClient(member().streamToken);
    const offerRetry = (name: string) => (failure: unknown, retry: () => void) => {
      reportListenerFailure(failure, 'GroupFeedContainer');
      retries.offer(name, retry, strings.errors.wereBummedToo, realtimeApology());
    };
    const ends = [
      followFeed({
        client,
        feedGroup: constants.STREAM_GROUP,
        feedId: groupId,
        onEvent: (event) => onPosts(event),
        onFailure: offerRetry('posts'),
      }),
      followReactions(offerRetry('reactions')),
      followFeed({
        client,
        feedGroup: constants.USER_PRIVATE_FEED_NAME,
        onEvent: (event) => void onOwnPosts(event),
        onFailure: offerRetry('own posts'),
      }),
      onOwnPost((post) => {
        if (post.feedId !== groupId) return;
        list.current?.loadMissed(); // first: it reads what is newer than the newest post in the list
        onPosts({ new: [post], deleted: [] });
      }),
    ];
    const connected = client();
    if (connected) ends.push(onReconnect(connected, () => list.current?.loadMissed()));
    return () => {
      for (const end of ends) end();
    };
  }, [hasToken, groupId, list, feed, retries]);
}
