import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { feedClient } from '@/services/feeds/feedClient';
import {
  realtimeApology,
  reportFeedFailure,
  reportListenerFailure,
  reportReactionFailure,
} from '@/services/feeds/feedFailures';
import { followFeed } from '@/services/feeds/realtime/followFeed';
import { followReactions } from '@/services/feeds/realtime/followReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import { reactionsIn } from '@/services/feeds/realtime/reactionsIn';
import type { FeedActivity, FeedEvent, FeedReaction } from '@/services/feeds/types';
import { isBlocked, isOutOfSight } from '@/services/members/isBlocked';
import { onSightChanged } from '@/services/posts/inSight';
import { useRetries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';
import { useAppSelector } from '@/store';
import type { StartAt } from './state/threadState';
import { ThreadStore, type ThreadFailure } from './state/ThreadStore';

const { errors } = strings;

interface Thread {
  postId: string;
  post?: FeedActivity;
  startAt: StartAt;
  /** Called for new comments by other members. */
  onComment: (comment: FeedReaction) => void;
  leave: () => void;
}

const client = () => feedClient(member().streamToken);

/** Loads a thread, and keeps it up to date while mounted. */
export function useThread({ postId, post, startAt, onComment, leave }: Thread) {
  const retries = useRetries();
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));

  const onFailure = useEffectEvent((action: ThreadFailure, failure: unknown, retry: () => void) => {
    const name = JSON.stringify(action);
    const offer = (title: string, message: string, onCancel = () => retries.forget(name)) =>
      retries.offer(name, retry, title, message, onCancel);
    switch (action.what) {
      case 'add':
        reportReactionFailure(failure, action.kind, 'Thread');
        offer(errors.tryNotToOverReact, errors.unfortunatelyCantSendReaction);
        break;
      case 'remove':
        QVErrorTracker.notify(failure);
        offer(errors.somethingWentWrong, errors.smallSnafuTryAgain);
        break;
      case 'post':
        offer(errors.wereBummedToo, realtimeApology(), leave);
        break;
      case 'comments':
      case 'older':
      case 'newer':
      case 'replies':
        reportFeedFailure(failure, { Type: 'Thread', ID: postId });
        offer(errors.wereBummedToo, realtimeApology());
        break;
      default:
        action satisfies never;
    }
  });
  const [store] = useState(() => new ThreadStore({ postId, post, client }));

  const onEvent = useEffectEvent((event: FeedEvent) => {
    for (const { kind, post: target, reaction } of reactionsIn(event).added) {
      const isComment = kind === 'comment';
      if (target.id !== postId || (isComment && isBlocked(reaction.user_id))) continue;
      const previousState = store.getState();
      store.receive(reaction);
      const isNew = store.getState() !== previousState;
      const isByOtherMember =
        reaction.user_id !== member().oauthId && !isOutOfSight(reaction.user_id);
      if (isNew && isComment && !reaction.parent && isByOtherMember) onComment(reaction);
    }
  });
  const enter = useEffectEvent(() => void store.enter(startAt, (...args) => onFailure(...args)));
  const catchUp = useEffectEvent(() => {
    store.again(startAt);
    void store.loadMissed();
  });
  useEffect(() => {
    const connectedClient = hasToken && client();
    if (!connectedClient) return undefined;
    enter();
    const offerRetry = (listener: string) => (failure: unknown, retry: () => void) => {
      reportListenerFailure(failure, listener);
      retries.offer(listener, retry, errors.wereBummedToo, realtimeApology());
    };
    const cleanups = [onSightChanged(store.sift)];
    if (postId) {
      cleanups.push(
        followFeed({
          client,
          feedGroup: constants.COMMENTS_FEED_GROUP_NAME,
          feedId: postId,
          onEvent: (event) => onEvent(event),
          onFailure: offerRetry('GroupThreadScreen'),
        }),
        followReactions(offerRetry('GroupThreadContainer')),
        onReconnect(connectedClient, () => catchUp()),
      );
    }
    return () => {
      store.leave();
      for (const cleanup of cleanups) cleanup();
    };
  }, [hasToken, postId, store, retries]);

  return { store, state: useSyncExternalStore(store.subscribe, store.getState) };
}
