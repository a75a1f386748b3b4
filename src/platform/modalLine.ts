import { createContext, useContext, useEffect, useState } from 'react';
import { isIPhone } from '@/resources/device';
import { observable, useObservable } from './observable';

/** As long as an iPhone takes to put a closed one away, with and without moving it. */
const CLOSING = 700;
const CLOSING_AT_ONCE = 50;

export const createLine = () => observable<readonly object[]>([]);

/** The modals over one page, or over another modal, in the order in which they opened. */
export const Line = createContext(createLine());

/**
 * An iPhone shows one modal over a page. It drops a second one without a word, and never shows it later: so that one waits
 * until the first is gone.
 */
export function useTurn(isOpen: boolean, isAnimated: boolean): boolean {
  const line = useContext(Line);
  const [first] = useObservable(line);
  const [place, setPlace] = useState<object>();
  const closing = isAnimated ? CLOSING : CLOSING_AT_ONCE;
  useEffect(() => {
    if (!isOpen || !isIPhone) return undefined;
    const own = {};
    setPlace(own);
    line.set([...line.get(), own]);
    const leave = () => line.set(line.get().filter((other) => other !== own));
    return () => {
      setPlace(undefined); // reopened, it would be presented for one commit while the system still closes it
      if (line.get()[0] === own) setTimeout(leave, closing);
      else leave();
    };
  }, [isOpen, closing, line]);
  return isOpen && (!isIPhone || (place !== undefined && place === first));
}
