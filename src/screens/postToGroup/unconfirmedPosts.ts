import { mayHaveSucceeded } from '@/lib/failures';
import { withTimeout } from '@/platform/withTimeout';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedActivity } from '@/services/feeds/types';
import { deletePost } from '@/services/posts/deletions';
import { member } from '@/services/session/appStore';
import {
  removeStoredPost,
  mayBeInFlight,
  saveAttemptsOnly,
  loadStoredPosts,
  sendingPostIds,
  type Attempt,
  type PostIdentity,
  type UnsentPost,
} from './unsentPosts';

/** Delay before `deleteUnwantedPosts` checks again which attempts have published a post. */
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
 * If the response to a request is lost, the post may be published without the member knowing. Deletes such posts after the member
 * has discarded the draft, or published it with other content. Retries until the service can be reached. Posts with comments stay,
 * since the comments would be deleted as well. Finally, removes the draft from the device.
 */
export async function deleteUnwantedPosts(
  { id, attempts }: PostIdentity,
  memberId = member().oauthId,
): Promise<void> {
  if (member().oauthId !== memberId) return; // the member has signed out
  let remainingAttempts = attempts.filter(({ isFormer }) => !isFormer);
  if (remainingAttempts.length > 0) {
    saveAttemptsOnly({ id, attempts: remainingAttempts });
    try {
      for (const post of await findPublished(remainingAttempts)) {
        if (!post.reaction_counts?.comment) await deletePost(post.id, memberId);
        remainingAttempts = remainingAttempts.filter((attempt) => attempt.id !== post.foreign_id);
      }
      // The other attempts haven't published anything yet, but may still be in flight.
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
  else removeStoredPost(id);
}

/**
 * Discards the draft in the composer, and deletes posts that it has published without the member knowing. Posts from before the
 * composer was last opened (`isFormer`) stay, because the member may have seen them since. But a post with the content that is
 * being discarded is deleted in any case.
 */
export function discardDraft({ id, attempts }: PostIdentity, contentKey: string): Promise<void> {
  const hasSameContent = (attempt: Attempt) => attempt.content === contentKey;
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
    if (content === undefined) void deleteUnwantedPosts(post); // a discarded post: see `StoredData`
  }
}

/**
 * Checks whether an earlier request has published this content although its response was lost. If so, removes the draft from the
 * device, deletes posts that were published with other content, and returns the post.
 */
export async function finishIfPublished(
  { id, attempts }: PostIdentity,
  contentKey: string | undefined,
): Promise<FeedActivity | undefined> {
  const [post] = await findPublished(attempts.filter((attempt) => attempt.content === contentKey));
  if (post)
    void deleteUnwantedPosts({
      id,
      attempts: attempts.filter((attempt) => attempt.id !== post.foreign_id),
    });
  return post;
}

/** Like `finishIfPublished`, but only returns whether the content was published. False if the service doesn't respond in time. */
export const finishIfPublishedInTime = (
  ...post: Parameters<typeof finishIfPublished>
): Promise<boolean> =>
  withTimeout(finishIfPublished(...post), MAX_WAIT_MS).then(Boolean, () => false);

/**
 * Returns the oldest unsent post. Skips posts that are being sent, and those that turn out to be published. Marks its attempts as
 * `isFormer`, since a new composer is opening.
 */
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
