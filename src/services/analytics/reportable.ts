import { isObject } from '@/resources/mergeDeep';

/** What a report may tell in words: ids, states and codes. Of a member's record that leaves nothing but the ids. */
const isTelling = (name: string): boolean =>
  /ids?$|^(code|connection|kind|level|operation|setting|state|status|url)$/i.test(name) ||
  /^(channel|error|notification)?type$/i.test(name);
const isSecret = (name: string): boolean => /token|password|secret/i.test(name);

/** An address without its query; nothing that reads like a sentence or names a person. */
const isPlain = (text: string): boolean => text.length <= 200 && !/[\s@"]/.test(text);

const DEPTH = 6;

/** Quotations, e-mail addresses and telephone numbers may be a member's; an answer that is no JSON may hold anything. */
export const withoutQuotations = (message: string): string =>
  message
    .replace(/(non-json format: )[^]*/i, '$1…')
    .replace(/“[^”]*(”|$)/g, '“…”')
    // A record keeps the names of its fields. A text may have been cut off within a quotation.
    .replace(/"(?:\\.?|[^"\\])*("(\s*:)?|$)/g, (quoted, _end, colon) => (colon ? quoted : '“…”'))
    .replace(/\S+@\S+/g, '…')
    .replace(/\+?\d[\d ()-]{7,}\d/g, '…');

/**
 * The form in which something goes into an error report: texts that members wrote, and who they are, stay out of it,
 * whatever a caller hands in.
 */
export function reportable(value: unknown, name = '', depth = DEPTH): unknown {
  if (value instanceof Error) return withoutQuotations(value.message);
  if (typeof value === 'string') {
    if (!value) return value;
    if (isSecret(name)) return '***';
    if (name === 'error') return withoutQuotations(value);
    const text = value.replace(/\?.*/, '');
    return isTelling(name) && isPlain(text) ? text : '…';
  }
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return '…';
  if (Array.isArray(value)) return value.map((item) => reportable(item, name, depth - 1));
  const fields = isObject(value) ? Object.entries(value) : [];
  return Object.fromEntries(fields.map(([key, part]) => [key, reportable(part, key, depth - 1)]));
}
