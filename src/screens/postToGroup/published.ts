import { isUncertain } from '@/lib/failures';
import { withinTime } from '@/platform/withinTime';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { deletePost } from '@/services/posts/deletions';
import { member } from '@/services/session/appStore';
import {
  dropPost,
  isOnItsWay,
  keepAttempts,
  keptPosts,
  underWay,
  type Attempt,
  type Draft,
  type UnsentPost,
} from './unsentPosts';

/** So long after the service couldn't be reached it is tried again. */
const PAUSE = 30_000;
/** Nobody who opens or closes the composer waits longer for the service. */
const PATIENCE = 3000;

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
  let unseen = attempts.filter(({ isFormer }) => !isFormer);
  if (unseen.length > 0) {
    keepAttempts({ id, attempts: unseen });
    try {
      for (const post of await findPublished(unseen)) {
        if (!post.reaction_counts?.comment) await deletePost(post.id, by);
        unseen = unseen.filter((sent) => sent.id !== post.foreign_id);
      }
      unseen = unseen.filter(isOnItsWay);
    } catch (failure) {
      if (!isUncertain(failure)) {
        QVErrorTracker.notify(failure); // it will be refused again
        unseen = [];
      }
    }
  }
  if (unseen.length > 0) setTimeout(() => void withdraw({ id, attempts: unseen }, by), PAUSE);
  else dropPost(id);
}

/** The member discards what they see. That goes, however long ago it was sent. */
export function giveUp({ id, attempts }: Draft, content: string): Promise<void> {
  const isShown = (sent: Attempt) => sent.content === content;
  return withdraw({
    id,
    attempts: attempts.map((sent) => (isShown(sent) ? { ...sent, isFormer: undefined } : sent)),
  });
}

/** The app may have ended before the service could be reached. */
export async function withdrawGivenUp(): Promise<void> {
  for (const { content, ...post } of await keptPosts()) {
    if (content === undefined) void withdraw(post);
  }
}

/** Returns the post if readers have it as it stands here, though nobody answered. Then it is done with. */
export async function findSettled(
  { id, attempts }: Draft,
  content: string | undefined,
): Promise<FeedActivity | undefined> {
  const [post] = await findPublished(attempts.filter((sent) => sent.content === content));
  if (post) void withdraw({ id, attempts: attempts.filter((sent) => sent.id !== post.foreign_id) });
  return post;
}

/** For a member who waits to know. Without an answer in time it counts as unsent. */
export const isFoundSettled = (...post: Parameters<typeof findSettled>): Promise<boolean> =>
  withinTime(findSettled(...post), PATIENCE).then(Boolean, () => false);

/** The one that waits longest. */
export async function firstUnsent(): Promise<UnsentPost | undefined> {
  for (const { content, ...post } of await keptPosts()) {
    if (underWay.has(post.id) || content === undefined) continue;
    if (!(await isFoundSettled(post, content))) {
      return { ...post, attempts: post.attempts.map((sent) => ({ ...sent, isFormer: true })) };
    }
  }
  return undefined;
}
