import { useRef } from 'react';
import { constants } from '@/resources/constants';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupFeedParams, PartialGroup } from '@/services/navigation/routeParams';
import { openLinkedThread } from './openGroupThread';

/** Returns a handler for the first page of posts. It opens the thread that a link points to, even if its post wasn't loaded. */
export function useLinkedThread(group: PartialGroup, params: GroupFeedParams) {
  const shouldOpen = useRef(Boolean(params.openThread));
  const { deeplinkActivityId: linkedPostId } = params;
  const postId = linkedPostId === constants.PINNED ? group.pinnedActivityId : linkedPostId;
  return (posts: readonly FeedActivity[]): void => {
    if (!shouldOpen.current || !postId) return;
    shouldOpen.current = false;
    openLinkedThread(posts.find(({ id }) => id === postId) ?? { id: postId }, group, params);
  };
}
