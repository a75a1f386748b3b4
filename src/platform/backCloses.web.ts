import { useEffect, useEffectEvent } from 'react';

/** Whoever closes a page may open another in the same breath. By then the browser knows of it. */
const OTHERS_FIRST = 100;
let opened = 0;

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
    history.pushState({ ...history.state, over: mark }, '');
    const onBack = (event: PopStateEvent) => {
      if (isOnTop()) return; // from a page that was opened meanwhile
      event.stopImmediatePropagation(); // the navigation stays where it is
      window.removeEventListener('popstate', onBack, true);
      if (!isClosed) close();
    };
    window.addEventListener('popstate', onBack, true);
    return () => {
      isClosed = true;
      setTimeout(() => {
        if (isOnTop()) history.back();
        else window.removeEventListener('popstate', onBack, true);
      }, OTHERS_FIRST);
    };
  }, []);
}
