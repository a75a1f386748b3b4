/** For what is pressed while somebody types: `<View {...keepFocus}>`. On phones a press leaves the field its focus. */
export const keepFocus = {};
