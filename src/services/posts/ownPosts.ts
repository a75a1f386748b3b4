import { publicDataOf } from '@/services/feeds/feedUser';
import type { FeedActivity } from '@/services/feeds/types';
import { parsePost } from '@/services/feeds/parseFeedRecords';
import { member } from '@/services/session/appStore';
import { isDeleted } from './postCache';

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
export function notifyOwnPost(published: object): void {
  const user = member();
  // The response contains nothing but the author's id.
  const actor = { id: user.oauthId, data: publicDataOf(user) };
  const post = parsePost({ ...published, actor });
  if (!post || isDeleted(post.id)) return;
  for (const listener of [...listeners]) listener(post);
}
