/** Two presses within this time and distance count as a double press. A trembling finger moves that far between them. */
const DOUBLE_PRESS_MS = 500;
const DOUBLE_PRESS_DISTANCE = 48;
/** System alerts don't report where they are pressed. Shortly afterwards, a press anywhere counts as the second one. */
const DOUBLE_PRESS_AFTER_ALERT_MS = 300;

let getFocusedPage: () => string | undefined = () => undefined;
let lastPage: string | undefined;
let pageChangedAt = -Infinity;
/** Without a position, it was on a system alert. */
let lastPress: { time: number; position?: { x: number; y: number } } | undefined;

/** Called once at start-up with a function that returns the key of the focused page. */
export function setFocusedPageSource(source: () => string | undefined): void {
  getFocusedPage = source;
}

/** Ignores the second press of a double press. Call this when another page is shown, or when an overlay opens or closes. */
export function ignoreDoublePress(): void {
  pageChangedAt = Date.now();
}

/** Checks whether another page is focused by now, and ignores the second press of a double press if so. */
export function ignoreDoublePressAfterPageChange(): void {
  const focusedPage = getFocusedPage();
  if (focusedPage === lastPage) return;
  lastPage = focusedPage;
  ignoreDoublePress();
}

function isSecondPress(x: number, y: number): boolean {
  if (!lastPress) return false;
  const { time, position } = lastPress;
  return position
    ? Math.hypot(x - position.x, y - position.y) < DOUBLE_PRESS_DISTANCE
    : Date.now() - time < DOUBLE_PRESS_AFTER_ALERT_MS;
}

/**
 * Whether to ignore a press. Must be called for every press. If the first press of a double press has opened or closed a page,
 * the second one was still meant for the previous page.
 */
export function isForPreviousPage(x: number, y: number): boolean {
  ignoreDoublePressAfterPageChange(); // the second press may arrive before the new page has rendered
  const isSecond = isSecondPress(x, y);
  lastPress = { time: Date.now(), position: { x, y } };
  return isSecond && Date.now() - pageChangedAt < DOUBLE_PRESS_MS;
}

/**
 * Whether the second press of a double press has closed a system alert. `time` is the time of the press that closed it. Only presses
 * before the alert count, so that it can't reappear forever.
 */
export function isAlertClosedByDoublePress(time: number): boolean {
  if (!lastPress) return false;
  if (time - lastPress.time < DOUBLE_PRESS_MS) return true;
  lastPress = { time };
  return false;
}
