import { getStreamPostDetails } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { feedClient } from '@/services/feeds/feedClient';
import type { FeedEvent } from '@/services/feeds/types';
import { isCached, applyDeletion, applyReaction } from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { member } from '@/services/session/appStore';
import { subscribeToFeed } from './subscribeToFeed';
import { getReactionChanges } from './getReactionChanges';

type OnFailure = (failure: unknown, retry: () => void) => void;

/** All lists share one subscription. */
const subscribers: { onFailure?: OnFailure }[] = [];
let stop: (() => void) | undefined;

function onEvent(event: FeedEvent): void {
  const { added, removed } = getReactionChanges(event);
  for (const { reaction } of added) applyReaction(reaction);
  for (const { activityId, reactionId } of removed) {
    if (applyDeletion(reactionId)) continue;
    // The reaction isn't cached. Refetch its post, which may still count it.
    getStreamPostDetails(activityId).then(
      ({ post }) => isCached(post) && refetchPosts([post]),
      () => {}, // without a response, the post is unknown
    );
  }
}

/**
 * Updates the cached posts and comments when members react to them. Returns a cleanup function. If the subscription fails, only
 * the latest `onFailure` is called.
 */
export function subscribeToReactions(onFailure?: OnFailure): () => void {
  const subscriber = { onFailure };
  subscribers.push(subscriber);
  stop ??= subscribeToFeed({
    client: () => feedClient(member().streamToken),
    feedGroup: constants.REACTIONS_FEED_GROUP_NAME,
    feedId: constants.ALL_REACTIONS_FEED_ID,
    onEvent,
    onFailure: (...args) => subscribers.findLast((entry) => entry.onFailure)?.onFailure?.(...args),
  });
  return () => {
    subscribers.splice(subscribers.indexOf(subscriber), 1);
    if (subscribers.length > 0) return;
    stop?.();
    stop = undefined;
  };
}
