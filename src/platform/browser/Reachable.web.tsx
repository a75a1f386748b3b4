import { useLayoutEffect, useRef } from 'react';
import type { ReachableProps } from './Reachable';

const focusable = 'a[href], button, [tabindex="0"]';

/** Focusing a text field would open the keyboard. */
const isField = (element: Element) => element.matches('input, textarea');

/**
 * Makes its children inert for taps, keys and screen readers while `when` is false. Otherwise, these would also reach elements
 * that are off-screen or covered. When `when` is true again, restores the focus inside.
 */
export function Reachable({ when, takesFocus = false, children }: ReachableProps) {
  const container = useRef<HTMLDivElement>(null);
  const lastFocused = useRef<Element>(null);
  useLayoutEffect(() => {
    const element = container.current;
    if (!element) return undefined;
    element.inert = !when;
    if (!when) return undefined;
    // Wait for the other `Reachable`s to update: until then, the focus may be inside one that is about to become inert.
    queueMicrotask(() => {
      const target = takesFocus ? element.querySelector(focusable) : lastFocused.current;
      const hasFocus = document.activeElement?.matches(':not(body, [inert] *)');
      if (!(target instanceof HTMLElement) || isField(target) || (hasFocus && !takesFocus)) return;
      target.focus({ preventScroll: true }); // the target may still be sliding in, and scrolling to it would shift the page
    });
    return () => {
      const { activeElement } = document;
      lastFocused.current = element.contains(activeElement) ? activeElement : null;
    };
  }, [when, takesFocus]);
  return (
    <div ref={container} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
