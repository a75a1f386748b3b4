import { useEffect, useState, type PropsWithChildren, type ReactNode } from 'react';

interface Props {
  delayMs: number;
  /** Rendered during the delay. */
  fallback?: ReactNode;
}

/** Renders its children after a delay, so that a loading state isn't shown for quick requests. */
export function Delayed({ delayMs, fallback = null, children }: PropsWithChildren<Props>) {
  const [isDelayOver, setIsDelayOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDelayOver(true), delayMs);
    return () => clearTimeout(timer);
  }, [delayMs]);
  return isDelayOver ? children : fallback;
}
