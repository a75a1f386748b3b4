import { useOpened } from '@/platform/useOpened';

/** Whether the member reported the record and hasn't asked to see it since. */
export function useCover(id: string, reported: readonly string[]) {
  const [wasSeen, uncover] = useOpened(`${id} after ${reported.length} reports`);
  return { isCovered: reported.includes(id) && !wasSeen, uncover };
}
