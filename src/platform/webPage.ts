import type { Theme } from '@/resources/createStyles';

/** A phone has no page round the app. */
export const paintPage = (_theme: Theme): void => {};
