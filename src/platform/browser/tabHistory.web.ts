import { useLayoutEffect, useState } from 'react';
import { signInMark } from '@/platform/stores/ownership';

/** A browser that has dropped the oldest entries doesn't say when it can't go that far back. */
const PATIENCE = 1000;

const { history } = window;
const pushState = history.pushState.bind(history);
const replaceState = history.replaceState.bind(history);

interface Entry {
  /** How many entries lie before it that this page, or the one it was before a reload, has made. */
  depth?: number;
  /** The sign-in that it belongs to. */
  owner?: string;
}
const entry = () => (history.state ?? {}) as Entry;
const depth = () => entry().depth ?? 0;

/** The sign-in that the pages are opened for. "" without a member. */
let current = '';
/** Back and Forward also lead to what was opened before: that is for the member of that time. */
const isOthers = () => (entry().owner ?? current) !== current;

/** What the tab was opened at, as long as that waits for a sign-in. */
let awaited = '/';

history.pushState = (state: object, ...rest) =>
  pushState({ ...state, depth: depth() + 1, owner: current }, ...rest);
history.replaceState = (state: object, ...rest) =>
  replaceState({ ...state, depth: depth(), owner: current }, ...rest);

let arrived: (() => void) | undefined;

// The first to listen: nobody else hears of these steps.
window.addEventListener(
  'popstate',
  (event) => {
    if (!arrived && !isOthers()) return;
    event.stopImmediatePropagation();
    if (arrived) arrived();
    else void rewind();
  },
  true,
);

/** Back to the app's first entry. With the next page that opens, the browser drops all that came after it. */
async function rewind(): Promise<void> {
  for (let left = depth(), before = 0; left > 0 && left !== before; left = depth()) {
    if (history.length === 1) break; // going back over nothing would load the page again, and again
    before = left;
    await new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, PATIENCE);
      arrived = () => {
        clearTimeout(timer);
        resolve();
      };
      history.go(-Math.min(left, history.length - 1));
    });
    arrived = undefined;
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
