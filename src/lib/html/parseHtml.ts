import { decodeEntities } from './entities';

/** Part of a text with the same formatting. */
export interface Run {
  text: string;
  isBold?: boolean;
  isItalic?: boolean;
  /** Web or e-mail URL. */
  link?: string;
}

export type Block =
  | { kind: 'paragraph' | 'heading' | 'quote'; runs: Run[] }
  /** `marker` is a bullet or a number. */
  | { kind: 'item'; marker: string; runs: Run[] }
  | { kind: 'picture'; url: string; text: string };

/** Matches a comment, an element to remove with its content, a tag, or text. */
const tokenPattern =
  /<!--[\s\S]*?(?:-->|$)|<(script|style|iframe|object|template|title)\b[\s\S]*?(?:<\/\1\s*>|$)|<(\/?)([a-z][a-z\d]*)((?:"[^"]*"|'[^']*'|[^"'>])*)>|[^<]+|</gi;

const getAttribute = (attributes: string, name: string): string => {
  const pattern = new RegExp(`(?:^|\\s)${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s"'>]+))`, 'i');
  const [, double, single, bare] = pattern.exec(attributes) ?? [];
  return decodeEntities(double ?? single ?? bare ?? '').trim();
};

const blockKinds: Record<string, 'heading' | 'quote' | undefined> = {
  h1: 'heading',
  h2: 'heading',
  h3: 'heading',
  h4: 'heading',
  h5: 'heading',
  h6: 'heading',
  blockquote: 'quote',
};
const blockElements = [
  'p',
  'div',
  'section',
  'article',
  'ul',
  'ol',
  'li',
  'tr',
  'br',
  ...Object.keys(blockKinds),
];
const boldElements = ['b', 'strong'];
const italicElements = ['i', 'em'];

/**
 * Converts HTML to blocks that the app can render. It supports links, images and the elements listed above. All others are reduced
 * to their text, and scripts are removed completely.
 */
export function parseHtml(html: string): Block[] {
  const blocks: Block[] = [];
  let runs: Run[] = [];
  const openElements: string[] = [];
  const links: (string | undefined)[] = [];
  /** Number of the last item of each open list; undefined for lists with bullets. */
  const lists: (number | undefined)[] = [];
  let marker: string | undefined;

  const isInside = (names: string[]) => openElements.some((name) => names.includes(name));

  function endBlock() {
    const last = runs.at(-1);
    if (last) last.text = last.text.trimEnd();
    const nonEmptyRuns = runs.filter(({ text }) => text !== '');
    runs = [];
    if (nonEmptyRuns.length === 0) return;
    const kind = openElements.map((name) => blockKinds[name]).findLast(Boolean) ?? 'paragraph';
    if (marker === undefined) blocks.push({ kind, runs: nonEmptyRuns });
    else blocks.push({ kind: 'item', marker, runs: nonEmptyRuns });
    marker = undefined;
  }

  function addText(text: string) {
    const shouldTrimStart =
      !runs.some((run) => run.text !== '') || /\s$/.test(runs.at(-1)?.text ?? '');
    const decoded = decodeEntities(text.replace(/[ \t\r\n\f]+/g, ' '));
    runs.push({
      text: shouldTrimStart ? decoded.replace(/^ /, '') : decoded,
      ...(isInside(boldElements) && { isBold: true }),
      ...(isInside(italicElements) && { isItalic: true }),
      ...(links.at(-1) && { link: links.at(-1) }),
    });
  }

  function handleStartTag(name: string, attributes: string) {
    if (blockElements.includes(name)) endBlock();
    if (name === 'ul') lists.push(undefined);
    if (name === 'ol') lists.push(0);
    if (name === 'li') {
      const lastNumber = lists.pop();
      const number = lastNumber === undefined ? undefined : lastNumber + 1;
      lists.push(number);
      marker = number === undefined ? '•' : `${number}.`;
    }
    if (name === 'a') {
      const url = getAttribute(attributes, 'href');
      links.push(/^(https?:\/\/|mailto:)/i.test(url) ? url : undefined);
    }
    if (name === 'img') {
      endBlock();
      const url = getAttribute(attributes, 'src');
      if (/^https?:\/\//i.test(url)) {
        blocks.push({ kind: 'picture', url, text: getAttribute(attributes, 'alt') });
      }
    } else if (name !== 'br') {
      openElements.push(name);
    }
  }

  function handleEndTag(name: string) {
    if (blockElements.includes(name)) endBlock();
    if (name === 'ul' || name === 'ol') lists.pop();
    if (name === 'li') marker = undefined;
    if (name === 'a') links.pop();
    const index = openElements.lastIndexOf(name);
    if (index >= 0) openElements.splice(index, 1);
  }

  for (const [token, , slash, name, attributes = ''] of html.matchAll(tokenPattern)) {
    if (name && slash) handleEndTag(name.toLowerCase());
    else if (name) handleStartTag(name.toLowerCase(), attributes);
    // Comments and removed elements start with "<" too. A single "<" is text.
    else if (!token.startsWith('<') || token === '<') addText(token);
  }
  endBlock();
  return blocks;
}
