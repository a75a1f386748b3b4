import { useEffect, useState } from 'react';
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

history.pushState = (state: object, ...rest) =>
  pushState({ ...state, depth: depth() + 1, owner: signInMark() }, ...rest);
history.replaceState = (state: object, ...rest) =>
  replaceState({ ...state, depth: depth(), owner: signInMark() }, ...rest);

// Back has left this page for one that was loaded earlier: what its address opens is for the member of that time.
const { owner = signInMark() } = entry();
if (owner !== signInMark()) replaceState(null, '', '/');

let arrived: (() => void) | undefined;

// The first to listen: nobody else hears of these steps.
window.addEventListener(
  'popstate',
  (event) => {
    if (!arrived) return;
    event.stopImmediatePropagation();
    arrived();
  },
  true,
);

/** Back to the app's first entry. With the next page that opens, the browser drops all that came after it. */
async function rewind(): Promise<void> {
  for (let left = depth(), before = 0; left > 0 && left !== before; left = depth()) {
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
  replaceState(null, '', '/');
}

/**
 * Back never leads to the pages of somebody who was here before, nor through those of a sign-in. So the history starts anew
 * with each owner, and until it has there is nothing to navigate in: false.
 */
export function useOwnHistory(owner: unknown): boolean {
  const [current, setCurrent] = useState(owner);
  useEffect(() => {
    if (owner !== current) void rewind().then(() => setCurrent(owner));
  }, [owner, current]);
  return owner === current;
}

let isLeaving = false;

/** Loads the app anew, for whoever is signed in now. */
export async function startOver(): Promise<void> {
  if (isLeaving) return;
  isLeaving = true;
  await rewind();
  location.reload();
}
