import { Platform } from 'react-native';

/**
 * `onLongPress` for cards with selectable text. Without a handler, phones call `onPress` when the member stops holding the text to
 * copy it. Browsers don't, and a handler would hide their menu for copying.
 */
export const ignoreLongPress = Platform.OS === 'web' ? undefined : () => {};
