import * as Application from 'expo-application';
import { Dimensions, Platform, useWindowDimensions } from 'react-native';
import { useFontScale } from './fontScale';

export { isTablet } from './tablet';
export { useFontScale };

/** The widest that the app draws in a browser window: a phone's column. */
export const phoneColumnWidth = 480;

const isWeb = Platform.OS === 'web';
const window = Dimensions.get('window');

// Fixed when the app loads: a rotation or a resized window changes none of these.
export const screenWidth = isWeb ? Math.min(window.width, phoneColumnWidth) : window.width;
export const screenHeight = window.height;
export const isAndroid = Platform.OS === 'android';
/** The browser build counts as an iPhone. */
export const isIOS = !isAndroid;
/** What members know as the place of the settings around the app. */
export const systemName = isWeb ? 'browser' : isAndroid ? 'Android' : 'iOS';
/** For what depends on how the phone itself draws: texts sit higher in their lines there. */
export const isIPhone = Platform.OS === 'ios';
export const isSmallScreen = screenHeight <= (isIOS ? 568 : 640);
export const isAndroidExtraSmallScreen = isAndroid && screenHeight < 540;
export const profilePictureHeight = Math.max((screenWidth * 5) / 9, 250);
/** Remote debuggers run the script in a worker of their own. */
export const isDebuggingEnabled = __DEV__ && 'importScripts' in globalThis;

/** Half a phone: a browser that shows everything twice as large. Rows that stand side by side have no room there. */
export const useIsNarrow = () => useWindowDimensions().width < 280;

/** How wide the page is, measured by the size of the type. */
function useRoom(): number {
  const { width } = useWindowDimensions();
  return (isWeb ? Math.min(width, phoneColumnWidth) : width) / useFontScale();
}

/** Half a phone for rows of text, which large type leaves no more room. */
export const useIsTight = () => useRoom() < 280;

/** A time finds no place beside a text, and goes below it. */
export const useIsTimeBelow = () => useRoom() < 300;

/** How much lower the middle of a text's first line lies in large type. What stands beside that line follows it. */
export function useLineShift(lineHeight: number): number {
  return ((useFontScale() - 1) * lineHeight) / 2;
}

/** How much a text grows at most that has this `maxFontSizeMultiplier`. What holds it keeps pace. */
export function useGrowth(limit: number): number {
  return Math.min(Math.max(useFontScale(), 1), limit);
}

export const packageName = Application.applicationId ?? '';
export const version = Application.nativeApplicationVersion ?? '';
export const buildNumber = Application.nativeBuildVersion ?? '';
