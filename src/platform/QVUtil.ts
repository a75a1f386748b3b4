import { isLowPowerModeEnabledAsync } from 'expo-battery';
import { Linking, Platform } from 'react-native';
import { showDialog } from './dialogs/dialog';

const browserSteps =
  'Tap the symbol beside the page’s address, allow notifications there, and load the page again.';

/** Small things that only the phone itself can tell or do. */
export const QVUtil = {
  splashImageName: async (): Promise<string> => 'launch_screen',

  /** The app's page in the system's settings. No page can open a browser's, so there the member learns the way. */
  openSettings: async (): Promise<void> => {
    if (Platform.OS !== 'web') await Linking.openSettings();
    else showDialog('Browser settings', browserSteps, [{ text: 'OK' }]);
  },

  isPowerSavingMode: (): Promise<boolean> => isLowPowerModeEnabledAsync(),

  /** The value of a remote switch as JSON text. No switch is set for this edition. */
  getTweak: async (_name: string): Promise<string | null> => null,
};
