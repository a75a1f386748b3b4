import { isLowPowerModeEnabledAsync } from 'expo-battery';
import { Linking, Platform } from 'react-native';

/** Small things that only the phone itself can tell or do. */
export const QVUtil = {
  splashImageName: async (): Promise<string> => 'launch_screen',

  /** The app's page in the system's settings. A browser has none. */
  openSettings: async (): Promise<void> => {
    if (Platform.OS !== 'web') await Linking.openSettings();
  },

  isPowerSavingMode: (): Promise<boolean> => isLowPowerModeEnabledAsync(),

  /** The value of a remote switch as JSON text. No switch is set for this edition. */
  getTweak: async (_name: string): Promise<string | null> => null,
};
