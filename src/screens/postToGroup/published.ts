import { isUncertain } from '@/lib/failures';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { deletePost } from '@/services/posts/deletions';
import { member } from '@/services/session/appStore';
import {
  dropPost,
  keepAttempts,
  keptPosts,
  underWay,
  type Attempt,
  type Draft,
  type UnsentPost,
} from './unsentPosts';

/** So long after the service couldn't be reached it is tried again. */
const PAUSE = 30_000;

export function feeds(): FeedClient {
  const client = StreamHelper.client(member().streamToken);
  if (!client) throw new Error('There is no way to the feeds');
  return client;
}

/** Those that readers can see. */
export async function findPublished(attempts: readonly Attempt[]): Promise<FeedActivity[]> {
  if (attempts.length === 0) return [];
  const foreignIDTimes = attempts.map(({ id, time }) => ({ foreign_id: id, time }));
  const answer: { results: unknown } = await feeds().getActivities({
    foreignIDTimes,
    withReactionCounts: true,
  });
  return answer.results as FeedActivity[];
}

/**
 * Ends a post that was given up, or whose attempts another one has replaced: those that were published unawares are taken
 * back, as soon as the service can be reached. What somebody has answered stays, or their words would go with it.
 */
export async function withdraw({ id, attempts }: Draft, by = member().oauthId): Promise<void> {
  if (member().oauthId !== by) return;
  const unseen = attempts.filter(({ isFormer }) => !isFormer);
  if (unseen.length > 0) {
    keepAttempts({ id, attempts: unseen });
    try {
      for (const post of await findPublished(unseen)) {
        if (!post.reaction_counts?.comment) await deletePost(post.id, by);
      }
    } catch (failure) {
      if (isUncertain(failure)) {
        setTimeout(() => void withdraw({ id, attempts }, by), PAUSE);
        return;
      }
      QVErrorTracker.notify(failure); // it will be refused again
    }
  }
  dropPost(id);
}

/** Whether readers have the post as it stands here, though nobody answered. Then it is done with. */
export async function isSettled(
  { id, attempts }: Draft,
  content: string | undefined,
): Promise<boolean> {
  const [post] = await findPublished(attempts.filter((sent) => sent.content === content));
  if (!post) return false;
  void withdraw({ id, attempts: attempts.filter((sent) => sent.id !== post.foreign_id) });
  return true;
}

/** The one that waits longest. Without an answer it counts as unsent. */
export async function firstUnsent(): Promise<UnsentPost | undefined> {
  for (const { content, ...post } of await keptPosts()) {
    if (underWay.has(post.id)) continue;
    if (content === undefined) {
      void withdraw(post);
    } else if (!(await isSettled(post, content).catch(() => false))) {
      return { ...post, attempts: post.attempts.map((sent) => ({ ...sent, isFormer: true })) };
    }
  }
  return undefined;
}
