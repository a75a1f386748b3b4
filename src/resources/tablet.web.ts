/** A browser shows the phone's column, however wide its window is. */
export const isTablet = false;
