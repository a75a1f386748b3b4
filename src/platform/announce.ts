import { AccessibilityInfo } from 'react-native';
import { openModalCount } from './Modal';

/** By then, a page has slid in and has its title. */
const PAGE_DELAY_MS = 700;

/** Has screen readers read a text that isn't focused, once they have finished what they are reading. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** Only needed in browsers, where announcements stay in the page for a moment. */
export function clearAnnouncements(): void {}

let pageTimer: ReturnType<typeof setTimeout> | undefined;
/** Returns the title of the page that has slid in. Undefined once it is announced. */
let getOpenedTitle: (() => string | undefined) | undefined;

function announceOpenedPage(): void {
  if (!getOpenedTitle || openModalCount.get() > 0) return;
  const title = getOpenedTitle();
  getOpenedTitle = undefined;
  if (title) announce(title);
}
openModalCount.subscribe(announceOpenedPage);

/**
 * Has screen readers read the title of the page that has opened, if it has one. They don't notice by themselves that it has
 * opened, because the navigators are written in JavaScript. Waits until modals over the page have closed.
 */
export function announcePage(getTitle: () => string | undefined): void {
  clearTimeout(pageTimer);
  getOpenedTitle = undefined;
  pageTimer = setTimeout(() => {
    getOpenedTitle = getTitle;
    announceOpenedPage();
  }, PAGE_DELAY_MS);
}
