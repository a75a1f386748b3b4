import { mayHaveSucceeded } from '@/lib/failures';
import { withTimeout } from '@/platform/withTimeout';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { deletePost } from '@/services/posts/deletions';
import { member } from '@/services/session/appStore';
import {
  removePost,
  mayBeInFlight,
  saveAttemptsOnly,
  loadStoredPosts,
  sendingPostIds,
  type Attempt,
  type PostIdentity,
  type UnsentPost,
} from './unsentPosts';

/** Delay before the next attempt if the service can't be reached. */
const RETRY_DELAY_MS = 30_000;
/** Opening and closing the composer waits no longer than this for the service. */
const MAX_WAIT_MS = 3000;

export function getFeedClient(): FeedClient {
  const client = StreamHelper.client(member().streamToken);
  if (!client) throw new Error('There is no way to the feeds');
  return client;
}

/** Returns the posts of those attempts that were published. */
export async function findPublished(attempts: readonly Attempt[]): Promise<FeedActivity[]> {
  if (attempts.length === 0) return [];
  const foreignIDTimes = attempts.map(({ id, time }) => ({ foreign_id: id, time }));
  const response: { results: unknown } = await getFeedClient().getActivities({
    foreignIDTimes,
    withReactionCounts: true,
  });
  return response.results as FeedActivity[];
}

/**
 * Deletes posts that a discarded or replaced draft has published without the member noticing, because the response was lost.
 * Retries until the service can be reached. Posts with comments stay, since the comments would be deleted as well.
 */
export async function deleteUnwantedPosts(
  { id, attempts }: PostIdentity,
  memberId = member().oauthId,
): Promise<void> {
  if (member().oauthId !== memberId) return;
  let remainingAttempts = attempts.filter(({ isFormer }) => !isFormer);
  if (remainingAttempts.length > 0) {
    saveAttemptsOnly({ id, attempts: remainingAttempts });
    try {
      for (const post of await findPublished(remainingAttempts)) {
        if (!post.reaction_counts?.comment) await deletePost(post.id, memberId);
        remainingAttempts = remainingAttempts.filter((attempt) => attempt.id !== post.foreign_id);
      }
      remainingAttempts = remainingAttempts.filter(mayBeInFlight);
    } catch (failure) {
      if (!mayHaveSucceeded(failure)) {
        QVErrorTracker.notify(failure); // the service would reject a retry as well
        remainingAttempts = [];
      }
    }
  }
  if (remainingAttempts.length > 0)
    setTimeout(
      () => void deleteUnwantedPosts({ id, attempts: remainingAttempts }, memberId),
      RETRY_DELAY_MS,
    );
  else removePost(id);
}

/**
 * Discards the draft in the composer, and deletes posts that its attempts have published unnoticed. Attempts of an earlier composer
 * (`isFormer`) are left alone, except those with the same content, which the member has just discarded.
 */
export function discardDraft({ id, attempts }: PostIdentity, content: string): Promise<void> {
  const hasSameContent = (attempt: Attempt) => attempt.content === content;
  return deleteUnwantedPosts({
    id,
    attempts: attempts.map((attempt) =>
      hasSameContent(attempt) ? { ...attempt, isFormer: undefined } : attempt,
    ),
  });
}

/** Continues `deleteUnwantedPosts` for drafts that were discarded before the app was closed. */
export async function resumeDeletingUnwantedPosts(): Promise<void> {
  for (const { content, ...post } of await loadStoredPosts()) {
    if (content === undefined) void deleteUnwantedPosts(post);
  }
}

/**
 * Returns the post if the content was published although the response was lost. If so, deletes what other attempts have
 * published.
 */
export async function finishIfPublished(
  { id, attempts }: PostIdentity,
  content: string | undefined,
): Promise<FeedActivity | undefined> {
  const [post] = await findPublished(attempts.filter((attempt) => attempt.content === content));
  if (post)
    void deleteUnwantedPosts({
      id,
      attempts: attempts.filter((attempt) => attempt.id !== post.foreign_id),
    });
  return post;
}

/** Returns whether the content was published. Returns false if the service doesn't respond in time. */
export const finishIfPublishedInTime = (
  ...post: Parameters<typeof finishIfPublished>
): Promise<boolean> =>
  withTimeout(finishIfPublished(...post), MAX_WAIT_MS).then(Boolean, () => false);

/** Returns the post that has been unsent for longest. Its attempts are marked as belonging to an earlier composer. */
export async function loadOldestUnsentPost(): Promise<UnsentPost | undefined> {
  for (const { content, ...post } of await loadStoredPosts()) {
    if (sendingPostIds.has(post.id) || content === undefined) continue;
    if (!(await finishIfPublishedInTime(post, content))) {
      return {
        ...post,
        attempts: post.attempts.map((attempt) => ({ ...attempt, isFormer: true })),
      };
    }
  }
  return undefined;
}
