/** Shortens a text to the limit, which includes the "..." at its end. */
export const truncateText = (text = '', limit: number): string =>
  text.length > limit ? `${text.slice(0, limit - 3)}...` : text;
