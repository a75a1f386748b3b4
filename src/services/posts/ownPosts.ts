import { publicDataOf } from '@/services/feeds/memberAtFeeds';
import type { FeedActivity } from '@/services/feeds/types';
import { wholePost } from '@/services/feeds/wholeRecords';
import { member } from '@/services/session/appStore';
import { isGone } from './posts';

type Listener = (post: FeedActivity) => void;
const listeners = new Set<Listener>();

/** Called with each post that the member has published here. Returns a cleanup function. */
export function onOwnPost(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Shows a new post in the lists, from the service's response: while the realtime connection is down, they aren't notified
 * of it.
 */
export function showOwnPost(published: object): void {
  const user = member();
  // The response contains nothing but the author's id.
  const actor = { id: user.oauthId, data: publicDataOf(user) };
  const post = wholePost({ ...published, actor });
  if (!post || isGone(post.id)) return;
  for (const listener of [...listeners]) listener(post);
}
