import { AccessibilityInfo } from 'react-native';

/** Has screen readers read a text that isn't focused, once they have finished what they are reading. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** Only needed in browsers, where announcements stay in the page for a moment. */
export function clearAnnouncements(): void {}

/** Only needed in browsers: on phones, screen readers notice by themselves that another page has opened. */
export function announcePage(): void {}
