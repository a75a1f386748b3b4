import type { Strings } from '.';
import type { StringOverrides } from '../edition/strings';

/** Overrides for strings that mention features of phones. */
export const browserStrings: StringOverrides<Strings> = {
  errors: {
    passkeyUnusable:
      'Your browser can’t use a passkey right now. Please use your password instead.',
  },
  settings: { adTrackingSubtext: 'Allow advertisers to track your activity' },
  pushOptIn: {
    modalTitle: 'Turn on notifications in your browser',
    openSettings: 'Got it',
    settingsStep: '1. Open the browser’s settings for this page.',
    notificationsStep: '2. Find Notifications.',
    toggleStep: '3. Allow them.',
  },
  adTracking: {
    subtitle:
      'Allow advertisers to track your activity across other companies’ apps and websites. They must ask for your consent first',
  },
};
