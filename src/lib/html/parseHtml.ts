import { decodeEntities } from './entities';

/** A stretch of text that looks alike. */
export interface Run {
  text: string;
  isBold?: boolean;
  isItalic?: boolean;
  /** An address of the web or of mail. */
  link?: string;
}

export type Block =
  | { kind: 'paragraph' | 'heading' | 'quote'; runs: Run[] }
  /** `marker` is a dot or a number. */
  | { kind: 'item'; marker: string; runs: Run[] }
  | { kind: 'picture'; address: string; text: string };

const pieces =
  /<!--[\s\S]*?(?:-->|$)|<(script|style|iframe|object|template|title)\b[\s\S]*?(?:<\/\1\s*>|$)|<(\/?)([a-z][a-z\d]*)((?:"[^"]*"|'[^']*'|[^"'>])*)>|[^<]+|</gi;

const attribute = (attributes: string, name: string): string => {
  const found = new RegExp(`(?:^|\\s)${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s"'>]+))`, 'i');
  const [, double, single, bare] = found.exec(attributes) ?? [];
  return decodeEntities(double ?? single ?? bare ?? '').trim();
};

const kinds: Record<string, 'heading' | 'quote' | undefined> = {
  h1: 'heading',
  h2: 'heading',
  h3: 'heading',
  h4: 'heading',
  h5: 'heading',
  h6: 'heading',
  blockquote: 'quote',
};
const blocks = [
  'p',
  'div',
  'section',
  'article',
  'ul',
  'ol',
  'li',
  'tr',
  'br',
  ...Object.keys(kinds),
];
const bold = ['b', 'strong'];
const italic = ['i', 'em'];

/**
 * A text in HTML as what an app can draw of it. Of the elements only these few mean anything; of all others nothing but
 * their text is left, and of programs not even that.
 */
export function parseHtml(html: string): Block[] {
  const found: Block[] = [];
  let runs: Run[] = [];
  const open: string[] = [];
  const links: (string | undefined)[] = [];
  /** The number of the last item of each list; nothing for a list with dots. */
  const lists: (number | undefined)[] = [];
  let marker: string | undefined;

  const isIn = (names: string[]) => open.some((name) => names.includes(name));

  function endBlock() {
    const last = runs.at(-1);
    if (last) last.text = last.text.trimEnd();
    const written = runs.filter(({ text }) => text !== '');
    runs = [];
    if (written.length === 0) return;
    const kind = open.map((name) => kinds[name]).findLast(Boolean) ?? 'paragraph';
    if (marker === undefined) found.push({ kind, runs: written });
    else found.push({ kind: 'item', marker, runs: written });
    marker = undefined;
  }

  function addText(text: string) {
    const isAtStart = !runs.some((run) => run.text !== '') || /\s$/.test(runs.at(-1)?.text ?? '');
    const shown = decodeEntities(text.replace(/[ \t\r\n\f]+/g, ' '));
    runs.push({
      text: isAtStart ? shown.replace(/^ /, '') : shown,
      ...(isIn(bold) && { isBold: true }),
      ...(isIn(italic) && { isItalic: true }),
      ...(links.at(-1) && { link: links.at(-1) }),
    });
  }

  function begin(name: string, attributes: string) {
    if (blocks.includes(name)) endBlock();
    if (name === 'ul') lists.push(undefined);
    if (name === 'ol') lists.push(0);
    if (name === 'li') {
      const last = lists.pop();
      const number = last === undefined ? undefined : last + 1;
      lists.push(number);
      marker = number === undefined ? '•' : `${number}.`;
    }
    if (name === 'a') {
      const address = attribute(attributes, 'href');
      links.push(/^(https?:\/\/|mailto:)/i.test(address) ? address : undefined);
    }
    if (name === 'img') {
      endBlock();
      const address = attribute(attributes, 'src');
      if (/^https?:\/\//i.test(address)) {
        found.push({ kind: 'picture', address, text: attribute(attributes, 'alt') });
      }
    } else if (name !== 'br') {
      open.push(name);
    }
  }

  function end(name: string) {
    if (blocks.includes(name)) endBlock();
    if (name === 'ul' || name === 'ol') lists.pop();
    if (name === 'li') marker = undefined;
    if (name === 'a') links.pop();
    const place = open.lastIndexOf(name);
    if (place >= 0) open.splice(place, 1);
  }

  for (const [piece, , slash, name, attributes = ''] of html.matchAll(pieces)) {
    if (name && slash) end(name.toLowerCase());
    else if (name) begin(name.toLowerCase(), attributes);
    else if (!piece.startsWith('<') || piece === '<') addText(piece);
  }
  endBlock();
  return found;
}
