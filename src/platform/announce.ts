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

const announcedPageKeys = new Set<string>();
let pageTimer: ReturnType<typeof setTimeout> | undefined;
/** The page that has slid in, until its title is announced. */
let openedPage: { key: string; getTitle: () => string } | undefined;

function announceOpenedPage(): void {
  if (!openedPage || openModalCount.get() > 0) return;
  announcedPageKeys.add(openedPage.key);
  announce(openedPage.getTitle());
  openedPage = undefined;
}
openModalCount.subscribe(announceOpenedPage);

/**
 * Has screen readers read the title of the page that is shown now, unless they have done so before. They don't notice by
 * themselves that it has opened, because the navigators are written in JavaScript. Waits until modals over the page have closed.
 */
export function announcePage(key: string | undefined, getTitle: () => string): void {
  clearTimeout(pageTimer);
  openedPage = undefined;
  if (!key || announcedPageKeys.has(key)) return;
  pageTimer = setTimeout(() => {
    openedPage = { key, getTitle };
    announceOpenedPage();
  }, PAGE_DELAY_MS);
}
