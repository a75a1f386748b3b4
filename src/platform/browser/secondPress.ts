/** Somebody who presses twice does so within this time, and hardly moves. */
const TIME = 500;
const REACH = 24;
/** Near every other position: comparisons with NaN are always false. */
const UNKNOWN_POSITION = { x: NaN, y: NaN };

let pageInFront: () => string | undefined = () => undefined;
let page: string | undefined;
let changedAt = -Infinity;
let last: { x: number; y: number } | undefined;

/** Called once with what names the page in front. */
export function setPageInFront(source: () => string | undefined): void {
  pageInFront = source;
}

/** Another page is in front, or an overlay has opened or closed. */
export function noteChange(at = Date.now()): void {
  changedAt = at;
}

/** Looks whether another page is in front by now. */
export function notePage(): void {
  const current = pageInFront();
  if (current === page) return;
  page = current;
  noteChange();
}

/**
 * Asked at the begin of every press. A second one at the same place, when the first has just opened or closed a page,
 * was meant for what was there before.
 */
export function isForFormerPage(x: number, y: number): boolean {
  notePage(); // the next press may come before the page is drawn
  const isSamePlace = last !== undefined && !(Math.hypot(x - last.x, y - last.y) >= REACH);
  last = { x, y };
  return isSamePlace && Date.now() - changedAt < TIME;
}

/** Whether a system alert was closed by the second tap of a double tap. It doesn't report where it was tapped. */
export function isAlertClosedTooSoon(): boolean {
  if (!last) return false;
  last = UNKNOWN_POSITION;
  return Date.now() - changedAt < TIME;
}
