import { useLayoutEffect, useState } from 'react';
import { getSignInId } from '@/platform/stores/ownership';
import {
  classifyPopState,
  getStepsBack,
  isSamePage,
  type HistoryEntry,
  type MoveReason,
} from './popState';

/** `history.go` emits no event if the browser has dropped entries and can't go that far back. */
const MOVE_TIMEOUT_MS = 1000;
/** Delay before unused entries are removed. Closing an overlay often opens another page or overlay, which reuses the entry. */
const TIDY_DELAY_MS = 100;
/** Time for overlays to close after Back. One that stays open, such as an alert that needs an answer, then gets a new entry. */
const CLOSING_MS = 500;

const { history } = window;
const pushState = history.pushState.bind(history);
const replaceState = history.replaceState.bind(history);
const go = history.go.bind(history);

const getEntry = () => (history.state ?? {}) as HistoryEntry;
const getDepth = () => getEntry().depth ?? 0;
const getOverlayEntryCount = () => getEntry().over ?? 0;

/** The current sign-in, or "" when signed out. */
let currentOwner = '';
/** Whether the current entry belongs to another sign-in: Back and Forward can lead to pages that a previous member opened. */
const isForeign = () => (getEntry().owner ?? currentOwner) !== currentOwner;

/**
 * URL to open when the user signs in in another tab. If this tab was opened while signed out, that's the URL it was opened
 * with, otherwise "/".
 */
let urlAfterSignIn = '/';

/** The current history entry and its URL. During a `popstate` event, still the previous ones. */
let currentLocation = { entry: getEntry(), href: location.href };
function updateCurrentLocation(): void {
  currentLocation = { entry: getEntry(), href: location.href };
}

/** The app's own move through the history whose `popstate` event is still to come. */
let pendingMove:
  | { reason: MoveReason; from: typeof currentLocation; toDepth: number; finish: () => void }
  | undefined;
let moveQueue = Promise.resolve();

/** Moves through the history once earlier moves are done. Resolves after the `popstate` event. */
function moveInHistory(reason: MoveReason, getDistance: () => number): Promise<void> {
  const move = (resolve: () => void) => {
    const distance = Math.max(getDistance(), -getDepth(), 1 - history.length); // never leaves the app
    if (distance === 0 || isUnloading) {
      resolve(); // `go(0)` would reload the page, and any other move would cancel a reload
      return;
    }
    const finish = () => {
      clearTimeout(timer);
      pendingMove = undefined;
      resolve();
    };
    const timer = setTimeout(finish, MOVE_TIMEOUT_MS);
    pendingMove = { reason, from: currentLocation, toDepth: getDepth() + distance, finish };
    go(distance);
  };
  // Safari throws after more than a hundred history changes in a short time. The next moves must still run.
  moveQueue = moveQueue.then(() => new Promise<void>(move)).catch(console.warn);
  return moveQueue;
}

/** Functions that close the open overlays, topmost last. */
export const overlays: (() => void)[] = [];

/**
 * Time of the last tap or key press since the last Back. When going back, browsers skip history entries that a page has added
 * without a tap. Safari also skips those that were added more than ten seconds after the tap.
 */
let pressedAt = -Infinity;
/** At the app's first entry, overlays always get an entry: without one, Back would leave the app. */
const canAddEntries = () => performance.now() - pressedAt < 9000 || getDepth() === 0;
/** Whether an open overlay has no entry, because it opened without a tap. */
let lacksEntry = false;

/**
 * True from `beforeunload` until the next tap. On a slow connection, the app keeps running for seconds after a reload was started.
 * If it added an entry then, for the error alert of an interrupted request, the reload would end on another page.
 */
let isUnloading = false;

/** Adds the missing entries of open overlays. Returns the number of entries left over from closed ones. */
function addEntries(): number {
  while (!isUnloading && getOverlayEntryCount() < overlays.length && canAddEntries())
    pushState(
      {
        ...getEntry(),
        depth: getDepth() + 1,
        owner: currentOwner,
        over: getOverlayEntryCount() + 1,
      },
      '',
    );
  updateCurrentLocation();
  lacksEntry = getOverlayEntryCount() < overlays.length;
  return Math.max(0, getOverlayEntryCount() - overlays.length);
}

let tidyTimer: ReturnType<typeof setTimeout> | undefined;

/** Adds missing history entries for the open overlays, and removes those of closed ones. */
function tidy(delay = TIDY_DELAY_MS): void {
  clearTimeout(tidyTimer);
  tidyTimer = setTimeout(() => void moveInHistory('tidy', () => -addEntries()), delay);
}

// A reload closes all overlays, but their entries remain.
if (getOverlayEntryCount() > 0) tidy();

function onPress(event: Event): void {
  // Browsers don't count these keys as user activation.
  if (event instanceof KeyboardEvent && /^(Escape|Alt|Control|Meta|Shift)$/.test(event.key)) return;
  pressedAt = performance.now();
  isUnloading = false;
  if (lacksEntry) tidy();
}
for (const type of ['click', 'keydown']) window.addEventListener(type, onPress, true);

// When going back to another web site and forward again, the page may come back as it was.
window.addEventListener('pageshow', () => {
  isUnloading = false;
});
window.addEventListener('beforeunload', () => {
  isUnloading = true;
  clearTimeout(tidyTimer); // moving through the history would cancel the reload
});

/**
 * Registers an open overlay. It gets a history entry, so that the browser's Back closes it instead of leaving the page.
 * Returns a function to call when it has closed.
 */
export function addOverlay(close: () => void): () => void {
  overlays.push(close);
  // Goes nowhere, but waits for earlier moves before it adds the entry.
  void moveInHistory('tidy', () => {
    addEntries();
    return 0;
  });
  return () => {
    overlays.splice(overlays.lastIndexOf(close), 1);
    tidy();
  };
}

// React Navigation calls the three functions below. It doesn't know about the overlays' entries.
history.pushState = (state: object, ...rest) => {
  // A page that is opened from an overlay takes over the overlay's entry.
  if (getOverlayEntryCount() > 0)
    replaceState({ ...state, depth: getDepth(), owner: currentOwner }, ...rest);
  else pushState({ ...state, depth: getDepth() + 1, owner: currentOwner }, ...rest);
  updateCurrentLocation();
  tidy();
};
history.replaceState = (state: object, ...rest) => {
  replaceState(
    { ...state, depth: getDepth(), owner: currentOwner, over: getOverlayEntryCount() },
    ...rest,
  );
  updateCurrentLocation();
};
history.go = (distance = 0) => {
  void moveInHistory('navigation', () =>
    distance < 0 ? distance - getOverlayEntryCount() : distance,
  );
};

function onPopState(event: PopStateEvent): void {
  const previous = currentLocation;
  // The member may have pressed Back while a move of the app was pending. Then this event belongs to Back, which the depth reveals.
  // But after its own moves, React Navigation waits for the next event and must receive it, whatever the depth.
  const ownMove =
    pendingMove?.reason === 'navigation' || pendingMove?.toDepth === getDepth()
      ? pendingMove
      : undefined;
  pendingMove?.finish();
  const stepsBack = getStepsBack(previous.entry, getEntry());
  // React Navigation may have changed the page's URL and state while an overlay was open, but only in the entry that was left.
  if (isSamePage(previous.entry, getEntry()))
    replaceState(
      { ...previous.entry, depth: getDepth(), over: getOverlayEntryCount() },
      '',
      previous.href,
    );
  updateCurrentLocation();
  if (!ownMove) pressedAt = -Infinity;

  const action = classifyPopState({
    from: previous.entry,
    to: getEntry(),
    reason: ownMove?.reason,
    isFromNewPage: ownMove && ownMove.from !== previous && !previous.entry.over,
    isForeign: isForeign(),
    openOverlayCount: overlays.length,
    lacksEntry,
  });
  if (action !== 'navigate') event.stopImmediatePropagation(); // hides it from React Navigation
  switch (action) {
    case 'navigate':
      tidy();
      break;
    case 'returnToOverlay':
      lacksEntry = false;
      tidy(CLOSING_MS);
      void moveInHistory('rewind', () => stepsBack).then(() => overlays.at(-1)?.());
      break;
    case 'leaveForeignPages':
      void rewind();
      break;
    case 'returnToNewPage':
      void moveInHistory('tidy', () => stepsBack);
      break;
    case 'skipClosedOverlay':
      void moveInHistory('navigation', () => -1);
      break;
    case 'closeOverlays':
      for (const close of overlays.slice(getOverlayEntryCount()).toReversed()) close();
      tidy(CLOSING_MS);
      break;
    case 'ignore':
  }
}
// Registered before React Navigation's listener, to decide which events it receives.
window.addEventListener('popstate', onPopState, true);

/**
 * Goes back to the app's first entry, and tries again as long as it gets closer. The browser drops all later entries when the
 * next page opens.
 */
async function rewind(): Promise<void> {
  for (let depth = getDepth(), previousDepth = 0; depth > 0 && depth !== previousDepth;) {
    previousDepth = depth;
    await moveInHistory('rewind', () => -getDepth());
    depth = getDepth();
  }
  if (isForeign()) replaceState(null, '', '/');
}

/**
 * Starts a new history with each sign-in and sign-out, so that Back never leads to another member's pages or through a
 * sign-in. Returns false until that is done: the navigation must not be rendered before.
 */
export function useSessionHistory(isLoggedIn: boolean): boolean {
  /** The value of `isLoggedIn` that the history is ready for. */
  const [readyFor, setReadyFor] = useState<boolean>();
  useLayoutEffect(() => {
    if (isLoggedIn === readyFor) return;
    currentOwner = isLoggedIn ? getSignInId() : '';
    const isStart = readyFor === undefined && !isForeign();
    urlAfterSignIn = isStart && !isLoggedIn ? location.href : '/';
    if (isStart) setReadyFor(isLoggedIn);
    else void rewind().then(() => setReadyFor(isLoggedIn));
  }, [isLoggedIn, readyFor]);
  return isLoggedIn === readyFor;
}

let isRestarting = false;

/** Reloads the app with a new history, after another tab has changed the signed-in member. */
export async function restartWithNewHistory(): Promise<void> {
  if (isRestarting) return;
  isRestarting = true;
  await rewind();
  replaceState(null, '', urlAfterSignIn);
  location.reload();
}
