import { restartApp } from '@/platform/restart';

/** Whether the history is ready for the current session. Only browsers have to reset theirs first. */
export const useOwnHistory = (_isLoggedIn: boolean): boolean => true;
export const startOver = restartApp;
