import { useCallback, useSyncExternalStore } from 'react';
import { currentRecord, isGone, onPostsChanged } from './posts';

/** The post, comment or other row of a feed as it is now; null once it is deleted. */
export function useRecord<Item extends { id?: string }>(record: Item): Item | null {
  const read = useCallback(() => (isGone(record.id) ? null : currentRecord(record)), [record]);
  return useSyncExternalStore(onPostsChanged, read);
}

export const useIsGone = (id: string): boolean =>
  useSyncExternalStore(onPostsChanged, () => isGone(id));
