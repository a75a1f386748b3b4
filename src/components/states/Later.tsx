import { useEffect, useState, type PropsWithChildren, type ReactNode } from 'react';

interface Props {
  /** Delay in milliseconds. */
  after: number;
  meanwhile?: ReactNode;
}

/** Renders its children after a delay, so that a loading state isn't shown for quick requests. */
export function Later({ after, meanwhile = null, children }: PropsWithChildren<Props>) {
  const [isDelayOver, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), after);
    return () => clearTimeout(timer);
  }, [after]);
  return isDelayOver ? children : meanwhile;
}
