import { createContext, useContext, useState, useSyncExternalStore } from 'react';
import { observable } from './observable';

const createOpenedItems = () => observable<ReadonlySet<string>>(new Set());

/** Items that the member has opened on a page, such as shortened texts. */
const OpenedItemsContext = createContext<ReturnType<typeof createOpenedItems> | null>(null);

/** Provides the opened items of a page. `PageFrame` creates them with `useOpenedItemsState`. */
export const OpenedItemsProvider = OpenedItemsContext.Provider;
export const useOpenedItemsState = () => useState(createOpenedItems)[0];

/**
 * Whether the member has opened an item, and a function that opens it. Rows of long lists unmount while scrolling, so the page
 * stores this and not the row.
 */
export function useOpenedItem(item: string): [isOpen: boolean, open: () => void] {
  const fallback = useOpenedItemsState(); // used outside of pages
  const openedItems = useContext(OpenedItemsContext) ?? fallback;
  // Subscribes to this item only, so that the other rows don't re-render.
  const isOpen = useSyncExternalStore(openedItems.subscribe, () => openedItems.get().has(item));
  return [isOpen, () => openedItems.set(new Set([...openedItems.get(), item]))];
}
