import { getStreamPostDetails } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedEvent } from '@/services/feeds/types';
import { isKnown, receive, remove } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { followFeed } from './followFeed';
import { reactionsIn } from './reactionsIn';

interface Counting {
  client: () => FeedClient | null;
  onFailure: (failure: unknown, retry: () => void) => void;
}

/** Keeps the reactions to all posts and comments up to date until the function it gives back is called. */
export function followReactions({ client, onFailure }: Counting): () => void {
  const onEvent = (event: FeedEvent) => {
    const { added, removed } = reactionsIn(event);
    for (const { reaction } of added) receive(reaction);
    for (const { activityId, reactionId } of removed) {
      if (remove(reactionId)) continue;
      getStreamPostDetails(activityId).then(
        ({ post }) => isKnown(post) && readAgain([post]),
        () => {}, // without an answer nobody knows where it was
      );
    }
  };
  return followFeed({
    client,
    feedGroup: constants.REACTIONS_FEED_GROUP_NAME,
    feedId: constants.ALL_REACTIONS_FEED_ID,
    onEvent,
    onFailure,
  });
}
