import { isLowPowerModeEnabledAsync } from 'expo-battery';
import { Linking, Platform } from 'react-native';
import { showDialog } from './dialogs/dialog';

const browserInstructions =
  'Tap the symbol beside the page’s address, allow notifications there, and load the page again.';

/** Device features and settings. */
export const QVUtil = {
  splashImageName: async (): Promise<string> => 'launch_screen',

  /** Opens the app's system settings. Web pages can't open browser settings, so there a dialog explains the steps. */
  openSettings: async (): Promise<void> => {
    if (Platform.OS !== 'web') await Linking.openSettings();
    else showDialog('Browser settings', browserInstructions, [{ text: 'OK' }]);
  },

  isPowerSavingMode: (): Promise<boolean> => isLowPowerModeEnabledAsync(),

  /** Returns the value of a remote feature flag as JSON. This edition has none. */
  getTweak: async (_name: string): Promise<string | null> => null,
};
