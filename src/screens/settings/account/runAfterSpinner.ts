/** Shows an alert or toast once the page has hidden its spinner. */
export const runAfterSpinner = (show: () => void): void => void setTimeout(show, 0);
