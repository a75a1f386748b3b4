import { restartApp } from '@/platform/restart';

/** Phones have no history that outlasts the pages in it. */
export const useOwnHistory = (_isLoggedIn: boolean): boolean => true;
export const startOver = restartApp;
