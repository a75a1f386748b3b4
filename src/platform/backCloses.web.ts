import { useEffect, useEffectEvent } from 'react';

/** Whoever closes a page may open another in the same breath. By then the browser knows of it. */
const OTHERS_FIRST = 100;
/** A busy browser takes its time to go back. */
const PATIENCE = 1000;
let opened = 0;

/** Ends when the browser has gone back over the entry of a page that was closed. */
let hasGoneBack = Promise.resolve();

/**
 * Browsers know nothing of what lies over a page: Back would leave the page below, or the app. So it gets an entry of its own
 * in the history, one that looks to the navigation like that of the page.
 */
export function useBackCloses(onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const { history } = window;
    const mark = (opened += 1);
    const isOnTop = () => history.state?.over === mark;
    let isClosed = false;
    let noteBack = () => {};
    const onBack = (event: PopStateEvent) => {
      if (isOnTop()) return; // from a page that was opened meanwhile
      event.stopImmediatePropagation(); // the navigation stays where it is
      window.removeEventListener('popstate', onBack, true);
      noteBack();
      if (!isClosed) close();
    };
    // An entry made before that would be the one that is gone back over, and this page would close at once.
    void hasGoneBack.then(() => {
      if (isClosed) return;
      history.pushState({ ...history.state, over: mark }, '');
      window.addEventListener('popstate', onBack, true);
    });
    return () => {
      isClosed = true;
      setTimeout(() => {
        if (!isOnTop()) {
          window.removeEventListener('popstate', onBack, true);
          return;
        }
        hasGoneBack = new Promise((resolve) => {
          noteBack = resolve;
          setTimeout(resolve, PATIENCE);
        });
        history.back();
      }, OTHERS_FIRST);
    };
  }, []);
}
