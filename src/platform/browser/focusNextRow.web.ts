import { isKeyPress } from './keyPress';

/** By then, the row has been removed or the request has failed. */
const REMOVAL_TIMEOUT_MS = 30_000;
/** By then, the rows below the removed one have moved up. */
const LAYOUT_DELAY_MS = 500;

/** The control that was focused last, not counting those in menus and alerts. It gets the focus back when they close. */
let lastControl: HTMLElement | undefined;
document.addEventListener('focusin', ({ target }) => {
  if (target instanceof HTMLElement && !target.closest('[aria-modal=true]')) lastControl = target;
});

/** On the visible page, and not in a menu or alert. */
const isOnPage = (element: Element) =>
  element.isConnected && !element.closest('[inert], [aria-modal=true]');

/**
 * Call this when the member has confirmed that a row is deleted. The control they used disappears with the row, and the focus would
 * return to the top of the page. Instead, it moves to the same control of the next row, or of the previous one at the end.
 */
export function focusNextRowAfterRemoval(): void {
  const control = lastControl;
  const isByKeyboard = isKeyPress();
  if (!control) return;
  const getLabel = (element: Element) => element.getAttribute('aria-label');
  const controls = [...document.querySelectorAll<HTMLElement>('button[aria-label]')].filter(
    (button) => getLabel(button) === getLabel(control) && isOnPage(button),
  );
  const index = controls.indexOf(control);
  if (index < 0) return; // Safari doesn't focus buttons that are tapped
  const candidates = [...controls.slice(index + 1), ...controls.slice(0, index).toReversed()];
  const observer = new MutationObserver(() => {
    // Wait until the alert has closed as well.
    if (control.isConnected || document.querySelector('[aria-modal=true]')) return;
    observer.disconnect();
    if (document.activeElement !== document.body) return;
    const nextControl = candidates.find(isOnPage);
    nextControl?.focus({ preventScroll: true }); // the rows below are still moving up
    // Without a keyboard, the member may have scrolled on while the request was pending.
    if (isByKeyboard)
      setTimeout(() => nextControl?.scrollIntoView({ block: 'nearest' }), LAYOUT_DELAY_MS);
  });
  observer.observe(document.body, { childList: true, subtree: true });
  setTimeout(() => observer.disconnect(), REMOVAL_TIMEOUT_MS);
}
