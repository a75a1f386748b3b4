import { useCallback, useSyncExternalStore } from 'react';
import { getCurrentRecord, isDeleted, onPostsChanged } from './postCache';

/** Returns the cached version of a post, comment or other feed item, and re-renders when it changes. Null if it was deleted. */
export function useRecord<Item extends { id?: string }>(record: Item): Item | null {
  const read = useCallback(
    () => (isDeleted(record.id) ? null : getCurrentRecord(record)),
    [record],
  );
  return useSyncExternalStore(onPostsChanged, read);
}

export const useIsDeleted = (id: string): boolean =>
  useSyncExternalStore(onPostsChanged, () => isDeleted(id));
