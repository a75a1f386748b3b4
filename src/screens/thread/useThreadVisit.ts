/*
 * Ties a thread page to the store and to analytics through two separate lifecycles. A focus effect
 * puts the thread's id in the store and takes it out on blur, so the stored value follows which
 * page is in front. A mount effect sends the view events and, on unmount, resets the current chat
 * channel.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { formatString } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { GroupThreadParams } from '@/services/navigation/routeParams';
import { useActions } from '@/store';

const { THREAD_VIEWED, THREAD_VIEWED_APPTENTIVE } = analyticsEvents.GROUPS;

type Params = GroupThreadParams & { postId: string };

function trackView({ postId, activity, feedName, previousScreen }: Params): void {
  const eventProperties = {
    Type: feedName,
    StreamActivityID: postId,
    MessageCount: activity?.reaction_counts?.comment ?? 0,
    From: previousScreen,
    LiveStatus: activity?.is_pinned_live === true,
    'Was Live': activity?.was_pinned_live === true,
  };
  QVAnalytics.event(THREAD_VIEWED, eventProperties);
  QVAnalytics.trackIterableEvent(THREAD_VIEWED, eventProperties);
  QVAnalytics.apptentiveEvent(formatString(THREAD_VIEWED_APPTENTIVE, feedName ?? ''));
  // Without an activity or its feed id, this ends in a bare colon, and the engagement is still
  // tracked.
  const feed = `${constants.STREAM_GROUP}:${activity?.feedId ?? ''}`;
  QVAnalytics.trackStreamEngagement(THREAD_VIEWED, postId, feed);
}

/** Tracks the visit, and stores which thread is open. */
export function useThreadVisit(params: Params): void {
  const { postId } = params;
  const { setCurrentChatChannel, setCurrentThread } = useActions();
  useFocusEffect(
    useCallback(() => {
      // An empty post id stores null instead of a thread without an id. The cleanup also runs when
      // the id changes, so the old thread is cleared before the new one is set.
      void setCurrentThread(postId ? { id: postId } : null);
      return () => void setCurrentThread(null);
    }, [setCurrentThread, postId]),
  );
  useEffect(() => {
    trackView(params);
    return () => void setCurrentChatChannel(null); // makes sure that no chat counts as open
    // oxlint-disable-next-line react/exhaustive-deps -- each visit is tracked once
  }, []);
}
