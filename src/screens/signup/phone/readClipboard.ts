import { getStringAsync } from 'expo-clipboard';

/** The text that was copied last. */
export const readClipboard = (): Promise<string> => getStringAsync();
