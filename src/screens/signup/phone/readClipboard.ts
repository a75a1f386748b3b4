import { getStringAsync } from 'expo-clipboard';

/** Returns the text on the clipboard. Only browsers have to wait, so the signal is ignored here. */
export const readClipboard = (_signal?: AbortSignal): Promise<string> => getStringAsync();
