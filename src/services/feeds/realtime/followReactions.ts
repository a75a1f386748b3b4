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
const followers: { onFailure?: OnFailure }[] = [];
let stop: (() => void) | undefined;

function onEvent(event: FeedEvent): void {
  const { added, removed } = reactionsIn(event);
  for (const { reaction } of added) noteReaction(reaction);
  for (const { activityId, reactionId } of removed) {
    if (noteDeletion(reactionId)) continue;
    getStreamPostDetails(activityId).then(
      ({ post }) => isKnown(post) && readAgain([post]),
      () => {}, // without an answer nobody knows where it was
    );
  }
}

/**
 * Keeps what is known of the reactions to all posts and comments up to date until the function it gives back is called. Of a
 * failure the last one hears who wants to.
 */
export function followReactions(onFailure?: OnFailure): () => void {
  const follower = { onFailure };
  followers.push(follower);
  stop ??= followFeed({
    client: () => feedClient(member().streamToken),
    feedGroup: constants.REACTIONS_FEED_GROUP_NAME,
    feedId: constants.ALL_REACTIONS_FEED_ID,
    onEvent,
    onFailure: (...failure) =>
      followers.findLast((known) => known.onFailure)?.onFailure?.(...failure),
  });
  return () => {
    followers.splice(followers.indexOf(follower), 1);
    if (followers.length > 0) return;
    stop?.();
    stop = undefined;
  };
}
