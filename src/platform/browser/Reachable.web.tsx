import { useLayoutEffect, useRef } from 'react';
import type { ReachableProps } from './Reachable';

const controls = 'a[href], button, [tabindex="0"]';

/** A field would bring up the keyboard. */
const isField = (element: Element) => element.matches('input, textarea');

/**
 * Out of reach for presses, keys and screen readers, which find what lies beside the window or below something else. What
 * had the focus inside has it again afterwards.
 */
export function Reachable({ when, takesFocus = false, children }: ReachableProps) {
  const part = useRef<HTMLDivElement>(null);
  const former = useRef<Element>(null);
  useLayoutEffect(() => {
    const element = part.current;
    if (!element) return undefined;
    element.inert = !when;
    if (!when) return undefined;
    // Once all parts know whether they can be reached: until then the focus is in the one that is going.
    queueMicrotask(() => {
      const next = takesFocus ? element.querySelector(controls) : former.current;
      const hasFocus = document.activeElement?.matches(':not(body, [inert] *)');
      if (!(next instanceof HTMLElement) || isField(next) || (hasFocus && !takesFocus)) return;
      next.focus({ preventScroll: true }); // it may still be sliding in
    });
    return () => {
      const { activeElement } = document;
      former.current = element.contains(activeElement) ? activeElement : null;
    };
  }, [when, takesFocus]);
  return (
    <div ref={part} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
