import { useOpenedItem } from '@/platform/useOpenedItem';

/**
 * Covers a post that the signed-in member has reported, until they uncover it. If they report anything else afterwards, the
 * post is covered again.
 */
export function useCover(id: string, reportedIds: readonly string[]) {
  const [isUncovered, uncover] = useOpenedItem(`${id} after ${reportedIds.length} reports`);
  return { isCovered: reportedIds.includes(id) && !isUncovered, uncover };
}
