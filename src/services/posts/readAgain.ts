import { feedClient } from '@/services/feeds/feedClient';
import { readActivities } from '@/services/feeds/readFeed';
import { member } from '@/services/session/appStore';
import { hasChangedSince, timeOfAsking } from './posts';

const CHUNK = 50;

/** As lists read them. */
const whole = {
  withOwnReactions: true,
  withRecentReactions: true,
  withReactionCounts: true,
  withOwnChildren: true,
};

/**
 * Reads how posts are now, for when not everything that happened to them was told. Those that are no longer there go
 * everywhere. Without an answer everything stays as it is, and it says so.
 */
export async function readAgain(ids: readonly string[]): Promise<boolean> {
  const client = feedClient(member().streamToken);
  if (!client) return false;
  const chunks = Array.from({ length: Math.ceil(ids.length / CHUNK) }, (_, place) =>
    ids.slice(place * CHUNK, (place + 1) * CHUNK),
  );
  /** What happened to a post while it was asked for hides what the answer knows besides: it is asked for once more. */
  const read = async (chunk: string[], isLast = false): Promise<void> => {
    const answer = readActivities(client, chunk, whole);
    const asked = timeOfAsking();
    await answer;
    const changed = chunk.filter((id) => hasChangedSince(id, asked));
    if (changed.length > 0 && !isLast) await read(changed, true);
  };
  try {
    await Promise.all(chunks.map((chunk) => read(chunk)));
    return true;
  } catch {
    return false;
  }
}
