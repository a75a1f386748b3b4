import { useRef } from 'react';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { feedClient } from '@/services/feeds/feedClient';
import { realtimeApology } from '@/services/feeds/feedFailures';
import { readActivities } from '@/services/feeds/readFeed';
import type { FeedActivity } from '@/services/feeds/types';
import type { Retries } from '@/services/network/useRetries';
import type { GroupFeedParams, KnownGroup } from '@/services/navigation/routeParams';
import { member } from '@/services/session/appStore';
import { openLinkedThread } from './openGroupThread';

const enriched = { withOwnReactions: true, withRecentReactions: true, withReactionCounts: true };

async function readPost(id: string): Promise<FeedActivity | undefined> {
  const client = feedClient(member().streamToken);
  return client ? (await readActivities(client, [id], enriched))[0] : undefined;
}

/** Opens the thread that a link asks for once its post is there. */
export function useLinkedThread(group: KnownGroup, params: GroupFeedParams, retries: Retries) {
  const isDue = useRef(Boolean(params.openThread));
  const isPinned = params.deeplinkActivityId === constants.PINNED;
  const wanted = isPinned ? group.pinnedActivityId : params.deeplinkActivityId;

  async function openPinned(id: string): Promise<void> {
    try {
      const post = await readPost(id);
      if (post) openLinkedThread(post, group, params);
    } catch {
      const retry = () => void openPinned(id);
      retries.offer('pinned post', retry, strings.errors.wereBummedToo, realtimeApology());
    }
  }

  return (posts: readonly FeedActivity[]): void => {
    if (!isDue.current || !wanted) return;
    isDue.current = false;
    const post = posts.find(({ id }) => id === wanted);
    if (post) openLinkedThread(post, group, params);
    else if (isPinned) void openPinned(wanted);
  };
}
