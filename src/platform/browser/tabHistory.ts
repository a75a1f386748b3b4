import { restartApp } from '@/platform/restart';

/** Whether the history is ready for the current session. Only browsers have to reset theirs first. */
export const useSessionHistory = (_isLoggedIn: boolean): boolean => true;
export const restartWithNewHistory = restartApp;
