/** After a page has taken its spinner away. */
export const whenIdle = (show: () => void): void => void setTimeout(show, 0);
