import { useLayoutEffect, useRef } from 'react';
import type { ReachableProps } from './Reachable';

const controls = 'a[href], button, [tabindex="0"]';

/** Out of reach for keys and screen readers, which find what lies beside the window or below something else. */
export function Reachable({ when, takesFocus = false, children }: ReachableProps) {
  const part = useRef<HTMLDivElement>(null);
  const former = useRef<Element>(null);
  useLayoutEffect(() => {
    if (!takesFocus) return;
    const next = when ? part.current?.querySelector(controls) : former.current;
    former.current = when ? document.activeElement : null;
    if (next instanceof HTMLElement) next.focus({ preventScroll: true }); // it may still be sliding in
  }, [when, takesFocus]);
  return (
    <div ref={part} inert={!when} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
