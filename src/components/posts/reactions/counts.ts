import { strings } from '@/resources/strings';
import type { ReactionCounts } from '@/services/feeds/types';

const { multipleLikes, multipleReplies, singleLike, singleReply } = strings.feed;

const formatCount = (count: number, single: string, multiple: string): string | null =>
  count > 0 ? `${count} ${count === 1 ? single : multiple}` : null;

/**
 * Returns a label such as "5 replies", which counts comments and the replies to them. `commentCount` overrides the number of
 * comments in `counts`.
 */
export const getReplyLabel = (counts?: ReactionCounts | null, commentCount = 0): string | null =>
  formatCount(
    (commentCount || (counts?.comment ?? 0)) + (counts?.comment_level2 ?? 0),
    singleReply,
    multipleReplies,
  );

/** Returns a label such as "1 like". All the kinds below count as likes. */
export const getLikeLabel = (counts?: ReactionCounts | null): string | null =>
  formatCount(
    ['love', 'smile', 'strong'].reduce((sum, kind) => sum + Math.max(0, counts?.[kind] ?? 0), 0),
    singleLike,
    multipleLikes,
  );
