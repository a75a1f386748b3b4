/** The app's data in the state of each entry of the browser's history. It survives a reload. */
export interface HistoryEntry {
  /** Number of earlier entries that the app has made. */
  depth?: number;
  /** The sign-in that the entry belongs to. */
  owner?: string;
  /** 0 for a page's own entry. The entries of its overlays come after that, numbered from 1. */
  over?: number;
}

/**
 * Why the app itself moved through the history. `navigation`: to show another page, so React Navigation must receive the event.
 * `rewind`: to get to the first entry, or to undo a Back. `tidy`: to drop unused entries.
 */
export type MoveReason = 'navigation' | 'rewind' | 'tidy';

interface PopState {
  from: HistoryEntry;
  to: HistoryEntry;
  /** Undefined for the browser's own Back and Forward. */
  reason?: MoveReason;
  /**
   * Whether the page in `from` was opened while the app was still moving through the history. A `tidy` move has then left that page
   * by mistake.
   */
  isFromNewPage?: boolean;
  /** Whether `to` belongs to another sign-in. */
  isForeign?: boolean;
  openOverlayCount: number;
  /** Whether the topmost overlay has no entry. Overlays that open without a tap get none, because browsers would skip it on Back. */
  lacksEntry?: boolean;
}

type PopStateCase =
  /** React Navigation shows the page. */
  | 'navigate'
  /** Back was meant for an overlay without an entry, but left the page. */
  | 'returnToOverlay'
  /** The page was opened by another member. */
  | 'leaveForeignPages'
  /** The app's own move went back over a page that was opened meanwhile. */
  | 'returnToNewPage'
  /** The entry belonged to an overlay that has just closed by itself. */
  | 'skipClosedOverlay'
  | 'closeOverlays'
  /** The app's own move is complete, and nothing else has to be done. */
  | 'ignore';

/** Returns by how many entries `to` is before `from`. Negative after a Forward. */
export const getStepsBack = (from: HistoryEntry, to: HistoryEntry): number =>
  (from.depth ?? 0) - (to.depth ?? 0);

/** Whether two entries belong to the same page and differ in its overlays. */
export function isSamePage(from: HistoryEntry, to: HistoryEntry): boolean {
  const stepsBack = getStepsBack(from, to);
  return stepsBack !== 0 && (to.over ?? 0) === (from.over ?? 0) - stepsBack;
}

/** Decides what a `popstate` event means. */
export function classifyPopState({
  from,
  to,
  reason,
  isFromNewPage,
  isForeign,
  openOverlayCount,
  lacksEntry,
}: PopState): PopStateCase {
  const stepsBack = getStepsBack(from, to);
  if (!reason && lacksEntry && stepsBack === 1 && !isForeign) return 'returnToOverlay';
  const isPageChange = reason ? reason === 'navigation' : !isSamePage(from, to);
  if (isPageChange) return isForeign ? 'leaveForeignPages' : 'navigate';
  if (reason) return reason === 'tidy' && isFromNewPage ? 'returnToNewPage' : 'ignore';
  return stepsBack > 0 && openOverlayCount <= (to.over ?? 0)
    ? 'skipClosedOverlay'
    : 'closeOverlays';
}
