import { isObject } from '@/resources/mergeDeep';

/** Fields whose values are safe to report: ids, states and codes. A member's record is reduced to its ids this way. */
const isSafeField = (name: string): boolean =>
  /ids?$|^(code|connection|kind|level|operation|setting|state|status|url)$/i.test(name) ||
  /^(channel|error|notification)?type$/i.test(name);
const isSecret = (name: string): boolean => /token|password|secret/i.test(name);

/** False for sentences, email addresses and long strings, which may come from a member. */
const isSafeText = (text: string): boolean => text.length <= 200 && !/[\s@"]/.test(text);

const MAX_DEPTH = 6;

/** Removes everything from an error message that may come from a member: quotations, email addresses, phone numbers. */
export const redactMessage = (message: string): string =>
  message
    .replace(/(non-json format: )[^]*/i, '$1…') // the back-end client appends the whole response to these words
    .replace(/“[^”]*(”|$)/g, '“…”')
    // Keeps JSON field names, which are followed by a colon. In a truncated message, the closing quote may be missing.
    .replace(/"(?:\\.?|[^"\\])*("(\s*:)?|$)/g, (match, _end, colon) => (colon ? match : '“…”'))
    .replace(/\S+@\S+/g, '…')
    .replace(/\+?\d[\d ()-]{7,}\d/g, '…');

/** Removes private data, such as members' names and texts, from anything that is added to an error report. */
export function redact(value: unknown, fieldName = '', depth = MAX_DEPTH): unknown {
  if (value instanceof Error) return redactMessage(value.message);
  if (typeof value === 'string') {
    if (!value) return value;
    if (isSecret(fieldName)) return '***';
    if (fieldName === 'error') return redactMessage(value);
    const withoutQuery = value.replace(/\?.*/, '');
    return isSafeField(fieldName) && isSafeText(withoutQuery) ? withoutQuery : '…';
  }
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return '…';
  if (Array.isArray(value)) return value.map((item) => redact(item, fieldName, depth - 1));
  const fields = isObject(value) ? Object.entries(value) : [];
  return Object.fromEntries(
    fields.map(([key, fieldValue]) => [key, redact(fieldValue, key, depth - 1)]),
  );
}
