import { useCallback, useSyncExternalStore } from 'react';
import { currentRecord, isGone, onPostsChanged } from './posts';

/** Returns the cached version of a post, comment or other feed item, and re-renders when it changes. Null if it was deleted. */
export function useRecord<Item extends { id?: string }>(record: Item): Item | null {
  const read = useCallback(() => (isGone(record.id) ? null : currentRecord(record)), [record]);
  return useSyncExternalStore(onPostsChanged, read);
}

export const useIsGone = (id: string): boolean =>
  useSyncExternalStore(onPostsChanged, () => isGone(id));
