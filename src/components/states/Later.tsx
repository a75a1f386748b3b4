import { useEffect, useState, type PropsWithChildren, type ReactNode } from 'react';

interface Props {
  /** Milliseconds. */
  after: number;
  meanwhile?: ReactNode;
}

/** What is over by then is never seen. */
export function Later({ after, meanwhile = null, children }: PropsWithChildren<Props>) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), after);
    return () => clearTimeout(timer);
  }, [after]);
  return isDue ? children : meanwhile;
}
