import { strings } from '@/resources/strings';
import type { ReactionCounts } from '@/services/feeds/types';

const { multipleLikes, multipleReplies, singleLike, singleReply } = strings.feed;

const labelled = (count: number, single: string, multiple: string): string | null =>
  count > 0 ? `${count} ${count === 1 ? single : multiple}` : null;

/** "5 replies": comments and the replies to them. `comments` takes the place of the first count. */
export const replyCount = (counts?: ReactionCounts | null, comments = 0): string | null =>
  labelled(
    (comments || (counts?.comment ?? 0)) + (counts?.comment_level2 ?? 0),
    singleReply,
    multipleReplies,
  );

/** "1 like": every feeling counts as one. */
export const likeCount = (counts?: ReactionCounts | null): string | null =>
  labelled(
    ['love', 'smile', 'strong'].reduce((sum, kind) => sum + Math.max(0, counts?.[kind] ?? 0), 0),
    singleLike,
    multipleLikes,
  );
