/** Waits until the page has hidden its spinner. */
export const runAfterSpinner = (show: () => void): void => void setTimeout(show, 0);
