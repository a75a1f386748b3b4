/** The limit in the feed service's documentation. */
const MAX_RECORD_BYTES = 10_000;

/** Thrown instead of sending a post or comment that the feed service would refuse. */
export class TextTooLongError extends Error {
  override name = 'TextTooLongError';
}

/**
 * Throws a `TextTooLongError` if the record is larger than the feed service allows. The composers' limit of characters doesn't
 * prevent that: most letters outside the Latin alphabet take three bytes, and mentions and link previews count as well.
 */
export function requireAllowedSize(record: object): void {
  const { length } = new TextEncoder().encode(JSON.stringify(record));
  if (length > MAX_RECORD_BYTES) throw new TextTooLongError(`The record has ${length} bytes`);
}
