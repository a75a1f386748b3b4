import { restartApp } from '@/platform/restart';

/** Phones have no history that outlasts the pages in it. */
export const useOwnHistory = (_owner: unknown): boolean => true;
export const startOver = restartApp;
