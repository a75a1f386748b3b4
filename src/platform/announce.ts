import { AccessibilityInfo } from 'react-native';

/** Has screen readers read a text that isn't focused, once they have finished what they are reading. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** Removes announcements that belong to a page that was left. Phones keep none. */
export function clearAnnouncements(): void {}
