/** Two presses within this time and distance count as a double press. A trembling finger moves that far between them. */
const DOUBLE_PRESS_MS = 500;
const DOUBLE_PRESS_DISTANCE = 48;
/** Counts as close to every other position, because comparisons with NaN are always false. */
const UNKNOWN_POSITION = { x: NaN, y: NaN };

let getFocusedPage: () => string | undefined = () => undefined;
let lastPage: string | undefined;
let pageChangedAt = -Infinity;
let lastPress: { x: number; y: number } | undefined;

/** Called once at start-up with a function that returns the key of the focused page. */
export function setFocusedPageSource(source: () => string | undefined): void {
  getFocusedPage = source;
}

/**
 * Ignores the second press of a double press. Call this when another page is shown, or when an overlay opens or closes. `at` is
 * the time of that change.
 */
export function ignoreDoublePress(at = Date.now()): void {
  pageChangedAt = at;
}

/** Checks whether another page is focused by now, and ignores the second press of a double press if so. */
export function ignoreDoublePressAfterPageChange(): void {
  const focusedPage = getFocusedPage();
  if (focusedPage === lastPage) return;
  lastPage = focusedPage;
  ignoreDoublePress();
}

/**
 * Whether to ignore a press. Must be called for every press. If the first press of a double press has opened or closed a page,
 * the second one was still meant for the previous page.
 */
export function isForPreviousPage(x: number, y: number): boolean {
  ignoreDoublePressAfterPageChange(); // the second press may arrive before the new page has rendered
  const isSamePosition =
    lastPress !== undefined &&
    !(Math.hypot(x - lastPress.x, y - lastPress.y) >= DOUBLE_PRESS_DISTANCE);
  lastPress = { x, y };
  return isSamePosition && Date.now() - pageChangedAt < DOUBLE_PRESS_MS;
}

/** Whether the second press of a double press has closed a system alert. Alerts don't report positions, so only the time counts. */
export function isAlertClosedByDoublePress(): boolean {
  if (!lastPress) return false;
  lastPress = UNKNOWN_POSITION;
  return Date.now() - pageChangedAt < DOUBLE_PRESS_MS;
}
