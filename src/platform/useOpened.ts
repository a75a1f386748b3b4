import { createContext, useContext, useState, useSyncExternalStore } from 'react';
import { observable } from './observable';

const noneOpened = () => observable<ReadonlySet<string>>(new Set());

/** What its reader has opened on a page. */
const OpenedOnPage = createContext<ReturnType<typeof noneOpened> | null>(null);

/** For the frame of a page. */
export const OpenedProvider = OpenedOnPage.Provider;
export const useOpenedOnPage = () => useState(noneOpened)[0];

/**
 * Whether the reader has opened it, and the way to do so. The rows of a long list come and go; what is opened in one stays so
 * while the page lives.
 */
export function useOpened(what: string): [isOpen: boolean, open: () => void] {
  const own = useOpenedOnPage(); // of what stands on no page
  const opened = useContext(OpenedOnPage) ?? own;
  // Not the whole set: the other texts of a long list needn't be drawn anew.
  const isOpen = useSyncExternalStore(opened.subscribe, () => opened.get().has(what));
  return [isOpen, () => opened.set(new Set([...opened.get(), what]))];
}
