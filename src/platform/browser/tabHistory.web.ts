import { useLayoutEffect, useState } from 'react';
import { signInMark } from '@/platform/stores/ownership';

/** A browser that has dropped the oldest entries doesn't say when it can't go that far back. */
const PATIENCE = 1000;

/** Whoever closes something may open a page or something else in the same breath. That takes over its entry. */
const OTHERS_FIRST = 100;

/** As long as something may take to leave once Back has asked it to. An alert that has to be answered stays. */
const LEAVING = 500;

const { history } = window;
const pushState = history.pushState.bind(history);
const replaceState = history.replaceState.bind(history);
const go = history.go.bind(history);

interface Entry {
  /** How many entries lie before it that this page, or the one it was before a reload, has made. */
  depth?: number;
  /** The sign-in that it belongs to. */
  owner?: string;
  /** How many things lie over the page. Each has an entry of its own, after that of the page. */
  over?: number;
}
const entry = () => (history.state ?? {}) as Entry;
const depth = () => entry().depth ?? 0;
const over = () => entry().over ?? 0;

/** The sign-in that the pages are opened for. "" without a member. */
let current = '';
/** Back and Forward also lead to what was opened before: that is for the member of that time. */
const isOthers = () => (entry().owner ?? current) !== current;

/** What the tab was opened at, as long as that waits for a sign-in. */
let awaited = '/';

/** Where the browser is, or was until the step that it tells of. */
let here = { state: entry(), href: location.href };
function note(): void {
  here = { state: entry(), href: location.href };
}

/** Why the app takes a step. The navigation hears of its own alone. */
type Reason = 'navigation' | 'rewind' | 'tidy';
let step: { reason: Reason; from: typeof here; to: number; end: () => void } | undefined;
let steps = Promise.resolve();

/** Each step begins where the one before has led. */
function travel(reason: Reason, distance: () => number): Promise<void> {
  const take = (resolve: () => void) => {
    const way = Math.max(distance(), -depth(), 1 - history.length); // never out of the app
    if (way === 0) {
      resolve(); // going over nothing would load the page again
      return;
    }
    const end = () => {
      clearTimeout(timer);
      step = undefined;
      resolve();
    };
    const timer = setTimeout(end, PATIENCE);
    step = { reason, from: here, to: depth() + way, end };
    go(way);
  };
  // Safari refuses more than a hundred entries in a short time.
  steps = steps.then(() => new Promise<void>(take)).catch(console.warn);
  return steps;
}

/** What closes each thing that lies over the page, the topmost last. */
export const covers: (() => void)[] = [];

/**
 * When the page was pressed, if it was since the last Back. The browser's next Back would skip pages of the app if that made an
 * entry by itself, in Safari also if it did so ten seconds after a press.
 */
let pressed = -Infinity;
const isPressed = () => performance.now() - pressed < 9000;
/** Something lies over the page that has no entry for that reason. */
let isWithout = false;

/**
 * True from `beforeunload` until the next tap. A reload on a slow connection leaves the old page running for seconds. If
 * it added an entry then, for the error alert of an interrupted request, the reload would end on another page.
 */
let isUnloading = false;

/** Tells how many entries are left of what has closed. */
function addEntries(): number {
  while (!isUnloading && over() < covers.length && (isPressed() || depth() === 0))
    pushState({ ...entry(), depth: depth() + 1, owner: current, over: over() + 1 }, '');
  note();
  isWithout = over() < covers.length;
  return Math.max(0, over() - covers.length);
}

let tidying: ReturnType<typeof setTimeout> | undefined;

function tidy(after = OTHERS_FIRST): void {
  clearTimeout(tidying);
  tidying = setTimeout(() => void travel('tidy', () => -addEntries()), after);
}

// What lay over the page before a reload is gone, and its entry stands in the way of the next page.
if (over() > 0) tidy();

function onPress(event: Event): void {
  // These don't count.
  if (event instanceof KeyboardEvent && /^(Escape|Alt|Control|Meta|Shift)$/.test(event.key)) return;
  pressed = performance.now();
  isUnloading = false;
  if (isWithout) tidy();
}
for (const press of ['click', 'keydown']) window.addEventListener(press, onPress, true);

// A step would call off a reload, or the way to another site.
window.addEventListener('beforeunload', () => {
  isUnloading = true;
  clearTimeout(tidying);
});

/**
 * Browsers know nothing of what lies over a page: Back would leave the page below, or the app. So it gets an entry of its own,
 * until the function that this gives is called.
 */
export function cover(close: () => void): () => void {
  covers.push(close);
  void travel('tidy', () => {
    addEntries();
    return 0;
  });
  return () => {
    covers.splice(covers.lastIndexOf(close), 1);
    tidy();
  };
}

// These are for the navigation, which knows nothing of what lies over its pages.
history.pushState = (state: object, ...rest) => {
  if (over() > 0) replaceState({ ...state, depth: depth(), owner: current }, ...rest);
  else pushState({ ...state, depth: depth() + 1, owner: current }, ...rest);
  note();
  tidy();
};
history.replaceState = (state: object, ...rest) => {
  replaceState({ ...state, depth: depth(), owner: current, over: over() }, ...rest);
  note();
};
history.go = (distance = 0) => {
  void travel('navigation', () => (distance < 0 ? distance - over() : distance));
};

// The first to listen: it decides what the navigation hears of.
window.addEventListener(
  'popstate',
  (event) => {
    const left = here;
    // Back may also have been pressed during a step, which then leads elsewhere.
    const taken = step?.reason === 'navigation' || step?.to === depth() ? step : undefined;
    step?.end();
    const back = (left.state.depth ?? 0) - depth();
    const isSamePage = back !== 0 && over() === (left.state.over ?? 0) - back;
    // It may have changed while something lay over it.
    if (isSamePage) replaceState({ ...left.state, depth: depth(), over: over() }, '', left.href);
    note();

    if (!taken) pressed = -Infinity;
    if (!taken && isWithout && back === 1 && !isOthers()) {
      event.stopImmediatePropagation();
      isWithout = false;
      tidy(LEAVING);
      void travel('rewind', () => back).then(() => covers.at(-1)?.());
      return;
    }
    const isNavigations = taken ? taken.reason === 'navigation' : !isSamePage;
    if (isNavigations && !isOthers()) {
      tidy();
      return;
    }
    event.stopImmediatePropagation();
    if (isNavigations) {
      void rewind();
    } else if (taken) {
      // A page has opened during the step, in the place of what was to be left.
      const isOvertaken = taken.reason === 'tidy' && taken.from !== left && !left.state.over;
      if (isOvertaken) void travel('tidy', () => back);
    } else if (back > 0 && covers.length <= over()) {
      void travel('navigation', () => -1); // what lay there had just closed
    } else {
      for (const close of covers.slice(over()).toReversed()) close();
      tidy(LEAVING);
    }
  },
  true,
);

/** Back to the app's first entry. With the next page that opens, the browser drops all that came after it. */
async function rewind(): Promise<void> {
  for (let left = depth(), before = 0; left > 0 && left !== before; left = depth()) {
    before = left;
    await travel('rewind', () => -depth());
  }
  if (isOthers()) replaceState(null, '', '/');
}

/**
 * Back never leads to the pages of somebody who was here before, nor through those of a sign-in. So the history starts anew
 * with each session, and until it has there is nothing to navigate in: false.
 */
export function useOwnHistory(isLoggedIn: boolean): boolean {
  const [ready, setReady] = useState<boolean>();
  useLayoutEffect(() => {
    if (isLoggedIn === ready) return;
    current = isLoggedIn ? signInMark() : '';
    const isStart = ready === undefined && !isOthers();
    awaited = isStart && !isLoggedIn ? location.href : '/';
    if (isStart) setReady(isLoggedIn);
    else void rewind().then(() => setReady(isLoggedIn));
  }, [isLoggedIn, ready]);
  return isLoggedIn === ready;
}

let isLeaving = false;

/** Loads the app anew, for whoever is signed in now. */
export async function startOver(): Promise<void> {
  if (isLeaving) return;
  isLeaving = true;
  await rewind();
  replaceState(null, '', awaited);
  location.reload();
}
