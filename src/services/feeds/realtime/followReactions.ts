import { getStreamPostDetails } from 'quorvane-mendra-core';
import { constants } from '@/resources/constants';
import { member } from '@/services/session/appStore';
import type { FeedClient } from '@/services/feeds/feedClient';
import { followFeed } from './followFeed';
import { reactionsIn } from './reactionsIn';
import type { FeedStore } from '@/services/feeds/state/FeedStore';
import type { FeedEvent } from '@/services/feeds/types';

type List = Pick<FeedStore, 'onInsertReaction' | 'onDeleteReaction'>;

interface Counting {
  client: () => FeedClient | null;
  list: () => List | null;
  onFailure: (failure: unknown, retry: () => void) => void;
}

/** Keeps the counts under the posts of a list up to date until the function it gives back is called. */
export function followReactions({ client, list, onFailure }: Counting): () => void {
  const onEvent = (event: FeedEvent) => {
    const { added, removed } = reactionsIn(event);
    for (const { kind, post, reaction } of added) {
      const isOwn = reaction.user_id === member().oauthId;
      if (!reaction.parent) list()?.onInsertReaction(kind, post, reaction, isOwn);
    }
    for (const { activityId, reactionId } of removed) {
      getStreamPostDetails(activityId).then(
        ({ verb, post }) => list()?.onDeleteReaction(verb, post, reactionId),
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
