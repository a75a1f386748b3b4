import { getStringAsync } from 'expo-clipboard';

/** Returns the text on the clipboard. */
export const readClipboard = (_signal?: AbortSignal): Promise<string> => getStringAsync();
