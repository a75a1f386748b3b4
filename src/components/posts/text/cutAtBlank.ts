/** A cut address would lead elsewhere. */
const isAddress = /^(https?:\/\/|www\.)/i;

/**
 * The first characters up to the last blank among them, followed by dots. Japanese and rows of emoji may have no blank: they
 * are cut where they are.
 */
export function cutAtBlank(text: string, length: number): string {
  const start = text.slice(0, length);
  const blank = start.lastIndexOf(' ');
  if (blank > 0 || isAddress.test(start)) return `${start.slice(0, Math.max(0, blank))}...`;
  // No half characters, and no joint without what follows.
  return `${start.replace(/[\uD800-\uDBFF\u200D]$/, '')}...`;
}
