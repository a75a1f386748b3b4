/** The limit in the feed service's documentation. */
const MAX_RECORD_BYTES = 10_000;

/** Thrown instead of sending a post or comment that the feed service would refuse. */
export class TextTooLongError extends Error {
  override name = 'TextTooLongError';
}

const getSize = (record: object): number => new TextEncoder().encode(JSON.stringify(record)).length;

/** Space for the fields beside the text and the link preview, such as mentions. */
const OTHER_FIELDS_BYTES = 2000;

/** Whether a text can be sent together with the preview of its link. */
export const hasSpaceForPreview = (text: string, preview: object): boolean =>
  getSize({ text, preview }) <= MAX_RECORD_BYTES - OTHER_FIELDS_BYTES;

/**
 * Throws a `TextTooLongError` if the record is larger than the feed service allows. The composers' limit of characters doesn't
 * prevent that: most letters outside the Latin alphabet take three bytes, and mentions count as well.
 */
export function requireAllowedSize(record: object): void {
  const size = getSize(record);
  if (size > MAX_RECORD_BYTES) throw new TextTooLongError(`The record has ${size} bytes`);
}
