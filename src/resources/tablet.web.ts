/** Browsers always show the phone layout, even in wide windows. */
export const isTablet = false;
