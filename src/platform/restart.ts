import { reloadAppAsync } from 'expo';

/** Starts the app anew. In a browser the page loads again. */
export const restartApp = (): Promise<void> => reloadAppAsync();
