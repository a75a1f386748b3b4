/** The text, ended with "..." where it is longer than the limit, which holds with the dots. */
export const cutText = (text = '', limit: number): string =>
  text.length > limit ? `${text.slice(0, limit - 3)}...` : text;
