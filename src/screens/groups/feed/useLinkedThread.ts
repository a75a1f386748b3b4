import { useRef } from 'react';
import { constants } from '@/resources/constants';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupFeedParams, KnownGroup } from '@/services/navigation/routeParams';
import { openLinkedThread } from './openGroupThread';

/** Opens the thread that a link asks for once the list is there. The thread itself finds out what has become of its post. */
export function useLinkedThread(group: KnownGroup, params: GroupFeedParams) {
  const isDue = useRef(Boolean(params.openThread));
  const { deeplinkActivityId: linked } = params;
  const wanted = linked === constants.PINNED ? group.pinnedActivityId : linked;
  return (posts: readonly FeedActivity[]): void => {
    if (!isDue.current || !wanted) return;
    isDue.current = false;
    openLinkedThread(posts.find(({ id }) => id === wanted) ?? { id: wanted }, group, params);
  };
}
