import * as Application from 'expo-application';
import { Dimensions, Platform, useWindowDimensions } from 'react-native';
import { useFontScale } from './fontScale';

export { isTablet } from './tablet';
export { useFontScale };

/** Maximum width of the app in a browser window or on a tablet: a column as wide as a phone. */
export const phoneColumnWidth = 480;

const isWeb = Platform.OS === 'web';
const window = Dimensions.get('window');

// Read once when the app loads. Rotating the device or resizing the window doesn't change these.
export const screenWidth = Math.min(window.width, phoneColumnWidth);
export const screenHeight = window.height;
export const isAndroid = Platform.OS === 'android';
/** Also true in browsers. */
export const isIOS = !isAndroid;
/** The system whose settings apply to the app, as members call it. */
export const systemName = isWeb ? 'browser' : isAndroid ? 'Android' : 'iOS';
/** Only true in the native iOS app. For differences in native rendering: text is positioned higher within its line there. */
export const isIPhone = Platform.OS === 'ios';
export const isSmallScreen = screenHeight <= (isIOS ? 568 : 640);
export const isAndroidExtraSmallScreen = isAndroid && screenHeight < 540;
export const profilePictureHeight = Math.max((screenWidth * 5) / 9, 250);
/** Remote debuggers run the app's code in a web worker. */
export const isDebuggingEnabled = __DEV__ && 'importScripts' in globalThis;

/** Whether the page is as narrow as half a phone, as in a browser at 200% zoom. Rows must wrap there. */
export const useIsNarrow = () => useWindowDimensions().width < 280;

/** Returns the page width divided by the font scale. */
function useScaledWidth(): number {
  const { width } = useWindowDimensions();
  return Math.min(width, phoneColumnWidth) / useFontScale();
}

/** Whether rows have little space for text, because the page is narrow or the font is large. */
export const useHasLittleTextSpace = () => useScaledWidth() < 280;

/** Whether a time doesn't fit next to a text, so that it has to be placed below. */
export const useShowTimeBelow = () => useScaledWidth() <= 320;

/** Returns how far large type moves the middle of a text's first line down. Elements next to that line need the same offset. */
export function useFirstLineOffset(lineHeight: number): number {
  return ((useFontScale() - 1) * lineHeight) / 2;
}

/** Returns the font scale of a text with this `maxFontSizeMultiplier`, to scale its container accordingly. */
export function useLimitedFontScale(limit: number): number {
  return Math.min(Math.max(useFontScale(), 1), limit);
}

export const packageName = Application.applicationId ?? '';
export const version = Application.nativeApplicationVersion ?? '';
export const buildNumber = Application.nativeBuildVersion ?? '';
