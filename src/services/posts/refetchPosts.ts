import { feedClient } from '@/services/feeds/feedClient';
import { readActivities } from '@/services/feeds/readFeed';
import { member } from '@/services/session/appStore';
import { hasChangedSince, timestampRequest } from './postCache';

const CHUNK_SIZE = 50;

/** The same options that lists use, so that the response contains the same fields. */
const listOptions = {
  withOwnReactions: true,
  withRecentReactions: true,
  withReactionCounts: true,
  withOwnChildren: true,
};

/**
 * Refetches posts, for example after realtime events were lost. Posts that no longer exist disappear from all lists. Returns
 * false if a request fails.
 */
export async function refetchPosts(ids: readonly string[]): Promise<boolean> {
  const client = feedClient(member().streamToken);
  if (!client) return false;
  const chunks = Array.from({ length: Math.ceil(ids.length / CHUNK_SIZE) }, (_, index) =>
    ids.slice(index * CHUNK_SIZE, (index + 1) * CHUNK_SIZE),
  );
  /** If a post changes during the request, the cache only takes missing fields from the response. So the post is fetched again. */
  const fetchChunk = async (chunk: string[], isSecondTry = false): Promise<void> => {
    const response = readActivities(client, chunk, listOptions);
    // Must be later than the timestamp that `readActivities` takes. Otherwise, the response itself would count as a change.
    const requestedAt = timestampRequest();
    await response;
    const changedIds = chunk.filter((id) => hasChangedSince(id, requestedAt));
    if (changedIds.length > 0 && !isSecondTry) await fetchChunk(changedIds, true);
  };
  try {
    await Promise.all(chunks.map((chunk) => fetchChunk(chunk)));
    return true;
  } catch {
    return false;
  }
}
