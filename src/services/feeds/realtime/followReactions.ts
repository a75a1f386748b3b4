import { getStreamPostDetails } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { feedClient } from '@/services/feeds/feedClient';
import type { FeedEvent } from '@/services/feeds/types';
import { isKnown, noteDeletion, noteReaction } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { member } from '@/services/session/appStore';
import { followFeed } from './followFeed';
import { reactionsIn } from './reactionsIn';

type OnFailure = (failure: unknown, retry: () => void) => void;

/** All lists share one subscription. */
const subscribers: { onFailure?: OnFailure }[] = [];
let stop: (() => void) | undefined;

function onEvent(event: FeedEvent): void {
  const { added, removed } = reactionsIn(event);
  for (const { reaction } of added) noteReaction(reaction);
  for (const { activityId, reactionId } of removed) {
    if (noteDeletion(reactionId)) continue;
    getStreamPostDetails(activityId).then(
      ({ post }) => isKnown(post) && readAgain([post]),
      () => {}, // without a response, the post is unknown
    );
  }
}

/**
 * Updates the cached posts and comments when members react to them. Returns a cleanup function. If the subscription fails, only
 * the latest `onFailure` is called.
 */
export function followReactions(onFailure?: OnFailure): () => void {
  const subscriber = { onFailure };
  subscribers.push(subscriber);
  stop ??= followFeed({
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
