import { getStringAsync } from 'expo-clipboard';

/** The text that was copied last. */
export const readClipboard = (_until?: AbortSignal): Promise<string> => getStringAsync();
