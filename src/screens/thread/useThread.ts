/*
 * Connects a `ThreadStore` to the screen: it starts the store, feeds it realtime events, and turns
 * its failures into alerts with a retry. All of this begins once there is a stream token and ends
 * with the effect's cleanup. Events and failures go through effect events, so they use the latest
 * props without subscribing again. The screen gets the store for its actions and a snapshot of the
 * state for rendering.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { feedClient } from '@/services/feeds/feedClient';
import {
  getRealtimeErrorMessage,
  reportFeedFailure,
  reportListenerFailure,
  reportReactionFailure,
} from '@/services/feeds/feedFailures';
import { subscribeToFeed } from '@/services/feeds/realtime/subscribeToFeed';
import { subscribeToReactions } from '@/services/feeds/realtime/subscribeToReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import { getReactionChanges } from '@/services/feeds/realtime/getReactionChanges';
import type { FeedActivity, FeedEvent, FeedReaction } from '@/services/feeds/types';
import { isBlocked, isBlockedOrHidden } from '@/services/members/isBlocked';
import { onVisibleItemsChanged } from '@/services/posts/visibleItems';
import { useRetries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';
import { useAppSelector } from '@/store';
import type { StartAt } from './state/threadState';
import { ThreadStore, type FailedThreadAction } from './state/ThreadStore';

const { errors } = strings;

interface Thread {
  postId: string;
  post?: FeedActivity;
  startAt: StartAt;
  /** Called for new comments by other members. */
  onComment: (comment: FeedReaction) => void;
  closeScreen: () => void;
}

/**
 * Passed on as a function, so that the token is read when a client is requested and not fixed at
 * the first render.
 */
const getClient = () => feedClient(member().streamToken);

/** Loads a thread, and keeps it up to date while mounted. */
export function useThread({ postId, post, startAt, onComment, closeScreen }: Thread) {
  const retries = useRetries();
  // Only a boolean, so the effect below runs again when a token appears or disappears, but not
  // when one token replaces another.
  const hasToken = useAppSelector(({ user }) => Boolean(user.streamToken));

  const onFailure = useEffectEvent(
    (failedAction: FailedThreadAction, failure: unknown, retry: () => void) => {
      // The same action gives the same name, so its retry can be found again. `catchUp` rebuilds
      // these strings, for example {"what":"post"}, and they must match exactly.
      const name = JSON.stringify(failedAction);
      const showRetryAlert = (
        title: string,
        message: string,
        onCancel = () => retries.remove(name),
      ) => retries.addWithAlert(name, retry, title, message, onCancel);
      switch (failedAction.what) {
        case 'add':
          reportReactionFailure(failure, failedAction.kind, 'Thread');
          showRetryAlert(errors.tryNotToOverReact, errors.unfortunatelyCantSendReaction);
          break;
        case 'remove':
          QVErrorTracker.notify(failure);
          showRetryAlert(errors.somethingWentWrong, errors.smallSnafuTryAgain);
          break;
        // Cancelling closes the screen here, instead of only dropping the retry.
        case 'post':
          showRetryAlert(errors.wereBummedToo, getRealtimeErrorMessage(), closeScreen);
          break;
        case 'comments':
        case 'older':
        case 'newer':
        case 'replies':
          reportFeedFailure(failure, { Type: 'Thread', ID: postId });
          showRetryAlert(errors.wereBummedToo, getRealtimeErrorMessage());
          break;
        default:
          // Fails type checking if a new kind of action isn't handled above.
          failedAction satisfies never;
      }
    },
  );
  // The initializer keeps one store across renders. It takes `postId` and `post` from the first
  // render.
  const [store] = useState(() => new ThreadStore({ postId, post, client: getClient }));

  const onEvent = useEffectEvent((event: FeedEvent) => {
    for (const { kind, post: target, reaction } of getReactionChanges(event).added) {
      const isComment = kind === 'comment';
      // Only comments are dropped for a blocked member. Other kinds of reactions to this post
      // still reach the store.
      if (target.id !== postId || (isComment && isBlocked(reaction.user_id))) continue;
      const previousState = store.getState();
      store.receive(reaction);
      // The state is compared by identity, so an event that leaves it as it was, such as a comment
      // that is already listed, isn't announced.
      const isNew = store.getState() !== previousState;
      const isByOtherMember =
        reaction.user_id !== member().oauthId && !isBlockedOrHidden(reaction.user_id);
      // Replies and the member's own comments update the store without a call to `onComment`.
      if (isNew && isComment && !reaction.parent && isByOtherMember) onComment(reaction);
    }
  });
  const enter = useEffectEvent(() => void store.enter(startAt, (...args) => onFailure(...args)));
  const catchUp = useEffectEvent(() => {
    // Retried here, so an alert that still waits for this page isn't needed.
    const { postStatus, status } = store.getState();
    if (postStatus === 'failed') retries.remove(JSON.stringify({ what: 'post' }));
    if (status === 'failed') retries.remove(JSON.stringify({ what: 'comments' }));
    store.retryInitialRequests(startAt);
    void store.loadMissed();
  });
  // A dependency that changed its identity on each render would make the thread leave, enter and
  // subscribe again each time.
  useEffect(() => {
    const connectedClient = hasToken && getClient();
    if (!connectedClient) return undefined;
    enter();
    /** Returns an error handler that offers a retry. `listenerName` identifies the listener in error reports and in `retries`. */
    const offerRetry = (listenerName: string) => (failure: unknown, retry: () => void) => {
      // The two listeners have different names, so that the retry of one doesn't take the place of
      // the other's.
      reportListenerFailure(failure, listenerName);
      retries.addWithAlert(listenerName, retry, errors.wereBummedToo, getRealtimeErrorMessage());
    };
    // `removeHidden` is passed without its store, as are `subscribe` and `getState` below, so
    // these must not depend on how they are called.
    const cleanups = [onVisibleItemsChanged(store.removeHidden)];
    if (postId) {
      cleanups.push(
        subscribeToFeed({
          client: getClient,
          feedGroup: constants.COMMENTS_FEED_GROUP_NAME,
          feedId: postId,
          onEvent: (event) => onEvent(event),
          onFailure: offerRetry('GroupThreadScreen'),
        }),
        subscribeToReactions(offerRetry('GroupThreadContainer')),
        onReconnect(connectedClient, () => catchUp()),
      );
    }
    return () => {
      store.leave();
      for (const cleanup of cleanups) cleanup();
    };
  }, [hasToken, postId, store, retries]);

  // `getState` has to return the same object until something changes, or React would keep
  // rendering.
  return { store, state: useSyncExternalStore(store.subscribe, store.getState) };
}
