/**
 * Replaces the entities of a text in a single pass, so that decoded characters aren't decoded
 * again: "&amp;lt;" becomes "&lt;", not "<".
 */
const namedEntities: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: '’',
  nbsp: ' ',
  ndash: '–',
  mdash: '—',
  lsquo: '‘',
  rsquo: '’',
  ldquo: '“',
  rdquo: '”',
  hellip: '…',
  bull: '•',
  middot: '·',
  deg: '°',
  eacute: 'é',
  egrave: 'è',
  ccedil: 'ç',
  ntilde: 'ñ',
  auml: 'ä',
  ouml: 'ö',
  uuml: 'ü',
  copy: '©',
  reg: '®',
  trade: '™',
};

/**
 * Code points end at 0x10ffff, and `String.fromCodePoint` throws a RangeError above that.
 */
const fromCharacterCode = (code: number): string =>
  code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : '';

/** Decodes HTML entities such as "&amp;" and "&#8217;". Unknown ones stay unchanged. */
export const decodeEntities = (text: string): string =>
  text.replace(/&(?:#x([\da-f]+)|#(\d+)|(\w+));/gi, (entity, hex, decimal, name) => {
    if (hex) return fromCharacterCode(parseInt(hex, 16));
    if (decimal) return fromCharacterCode(Number(decimal));
    // The pattern ignores case but this lookup doesn't, so "&AMP;" stays unchanged.
    return namedEntities[name] ?? entity;
  });
