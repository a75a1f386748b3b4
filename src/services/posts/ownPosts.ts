import { getPublicUserData } from '@/services/feeds/feedUser';
import type { FeedActivity } from '@/services/feeds/types';
import { parsePost } from '@/services/feeds/parseFeedRecords';
import { member } from '@/services/session/appStore';
import { isDeleted } from './postCache';

type Listener = (post: FeedActivity) => void;
const listeners = new Set<Listener>();

/** Calls the listener with each post that the signed-in member publishes on this device. Returns a cleanup function. */
export function onOwnPost(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Adds the signed-in member's new post to the lists. `response` is the service's response to publishing it. Lists can't rely on
 * realtime events for this, since the realtime connection may be down.
 */
export function notifyOwnPost(response: object): void {
  const user = member();
  // The response contains the author's id, but not their name and photo.
  const actor = { id: user.oauthId, data: getPublicUserData(user) };
  const post = parsePost({ ...response, actor });
  if (!post || isDeleted(post.id)) return;
  for (const listener of [...listeners]) listener(post);
}
