/** Texts that start with a URL are only cut at a space, because a truncated URL would open another page. */
const startsWithUrl = /^(https?:\/\/|www\.)/i;

/**
 * Shortens a text at the last space within `length`, and adds "...". Texts without spaces, such as Japanese or emoji, are cut
 * at `length`.
 */
export function truncateAtSpace(text: string, length: number): string {
  const start = text.slice(0, length);
  const lastSpace = start.lastIndexOf(' ');
  if (lastSpace > 0 || startsWithUrl.test(start))
    return `${start.slice(0, Math.max(0, lastSpace))}...`;
  // Don't end with half of an emoji, or with the invisible character that joins two of them.
  return `${start.replace(/[\uD800-\uDBFF\u200D]$/, '')}...`;
}
