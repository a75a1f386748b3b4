import { useEffect, useState, type PropsWithChildren, type ReactNode } from 'react';

interface Props {
  /** Delay in milliseconds. */
  delayMs: number;
  fallback?: ReactNode;
}

/** Renders its children after a delay, so that a loading state isn't shown for quick requests. */
export function Delayed({ delayMs, fallback = null, children }: PropsWithChildren<Props>) {
  const [isDelayOver, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), delayMs);
    return () => clearTimeout(timer);
  }, [delayMs]);
  return isDelayOver ? children : fallback;
}
