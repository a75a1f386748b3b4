import { useOpenedItem } from '@/platform/useOpenedItem';

/** Returns whether a reported post is covered, and a function that uncovers it. Another report covers it again. */
export function useCover(id: string, reportedIds: readonly string[]) {
  const [isUncovered, uncover] = useOpenedItem(`${id} after ${reportedIds.length} reports`);
  return { isCovered: reportedIds.includes(id) && !isUncovered, uncover };
}
