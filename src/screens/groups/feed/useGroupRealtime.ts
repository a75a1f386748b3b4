/*
 * Keeps a group's list current while its page is mounted. One effect subscribes to the group's
 * feed, to reactions, to the member's private feed and to posts that the member writes, and
 * collects the cleanups. New posts from either source go through the same handler, which filters
 * and inserts them. Gaps after a reconnect are filled through the list's `loadMissed`.
 */
import { useEffect, useEffectEvent, useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import type { GroupFeedListHandle } from '@/components/messageList/GroupFeedList';
import { useAppEvent } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { feedClient } from '@/services/feeds/feedClient';
import { getRealtimeErrorMessage, reportListenerFailure } from '@/services/feeds/feedFailures';
import { subscribeToFeed } from '@/services/feeds/realtime/subscribeToFeed';
import { subscribeToReactions } from '@/services/feeds/realtime/subscribeToReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { FeedEvent } from '@/services/feeds/types';
import type { FlatRecord } from '@/services/members/authors';
import { isBlockedOrHidden } from '@/services/members/isBlocked';
import type { Retries } from '@/services/network/useRetries';
import { onOwnPost } from '@/services/posts/ownPosts';
import { applyDeletion } from '@/services/posts/postCache';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';

interface Options {
  groupId: string;
  list: RefObject<GroupFeedListHandle | null>;
  feed: RefObject<FlatFeedHandle | null>;
  /** Called when a post of this group was deleted on its thread's page. */
  onDeleted: (post: FlatRecord) => void;
  retries: Retries;
}

/** Updates the feed of a group in real time. */
export function useGroupRealtime({ groupId, list, feed, onDeleted, retries }: Options): void {
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));
  const { validateUserToken } = useActions();
  // True while a token check is running. Several deletion events in a row then cause one check
  // instead of one each.
  const isCheckingToken = useRef(false);

  useAppEvent('GROUP_DELETED_ACTIIVITY_LISTENER', ({ activity }) => {
    if (activity.feedId === groupId) onDeleted(activity);
  });

  // An effect event sees the latest props without being a dependency, so a new render doesn't
  // renew the subscriptions. The block filter applies to new posts only; deletions are applied
  // whoever wrote the post.
  const onGroupEvent = useEffectEvent(({ new: newPosts, deleted }: FeedEvent) => {
    const visiblePosts = newPosts.filter(({ actor }) => !isBlockedOrHidden(actor?.id));
    if (visiblePosts.length > 0) list.current?.insert(visiblePosts);
    for (const id of deleted) applyDeletion(id);
  });

  /** If own posts disappear, checks whether the member's account still exists: closing an account deletes its posts. */
  const onOwnPostsEvent = useEffectEvent(async ({ deleted }: FeedEvent) => {
    if (deleted.length === 0 || isCheckingToken.current) return;
    isCheckingToken.current = true;
    // Without the catch, a rejection would skip the next line, and the flag would prevent all
    // later checks.
    await validateUserToken().catch(() => {}); // the error was already reported
    isCheckingToken.current = false;
  });

  // Depends on whether there is a token, not on its value. A renewed token therefore keeps the
  // subscriptions, while signing out ends them.
  useEffect(() => {
    if (!hasToken) return undefined;
    // Reads the token at each call, so that a later call gets a client for the current token.
    const client = () => feedClient(member().streamToken);
    // The name keeps the three listeners apart in `retries`, so each can have its own pending
    // retry.
    const offerRetry = (name: string) => (failure: unknown, retry: () => void) => {
      reportListenerFailure(failure, 'GroupFeedContainer');
      retries.addWithAlert(name, retry, strings.errors.wereBummedToo, getRealtimeErrorMessage());
    };
    const cleanups = [
      subscribeToFeed({
        client,
        feedGroup: constants.STREAM_GROUP,
        feedId: groupId,
        onEvent: (event) => onGroupEvent(event),
        onFailure: offerRetry('posts'),
      }),
      subscribeToReactions(offerRetry('reactions')),
      subscribeToFeed({
        client,
        feedGroup: constants.USER_PRIVATE_FEED_NAME,
        onEvent: (event) => void onOwnPostsEvent(event),
        onFailure: offerRetry('own posts'),
      }),
      onOwnPost((post) => {
        // Own posts are announced for all groups, and only those of this group belong in the list.
        if (post.feedId !== groupId) return;
        list.current?.loadMissed(); // before adding the post: this loads all posts after the newest one in the list
        onGroupEvent({ new: [post], deleted: [] });
      }),
    ];
    // There may be no client, in which case there is no connection to watch.
    const currentClient = client();
    if (currentClient) cleanups.push(onReconnect(currentClient, () => list.current?.loadMissed()));
    // Runs on unmount and before the effect subscribes again, for example for another group, so
    // that no event is handled twice.
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [hasToken, groupId, list, feed, retries]);
}
