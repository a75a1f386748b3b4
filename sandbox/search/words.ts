interface Word {
  text: string;
  start: number;
}

const fold = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

const wordsIn = (text: string): Word[] =>
  [...text.matchAll(/[\p{L}\p{N}]+/gu)].map((word) => ({ text: fold(word[0]), start: word.index }));

export interface Marks {
  before: string;
  after: string;
  /** Stands where a snippet leaves something out. */
  ellipsis: string;
}

export interface Highlight {
  value: string;
  matchLevel: 'none' | 'partial' | 'full';
}

const SNIPPET_WORDS = 20;

/** What somebody looks for. They may still be typing, so its last word can be the beginning of one. */
export class Query {
  private readonly words: string[];

  constructor(text: string) {
    this.words = wordsIn(text).map((word) => word.text);
  }

  /** The word of the query that this one answers, by its place; -1 for none. */
  private answered({ text }: Word): number {
    const last = this.words.length - 1;
    const whole = this.words.indexOf(text);
    return whole < 0 && last >= 0 && text.startsWith(this.words[last] ?? '') ? last : whole;
  }

  private found(text: string): Set<number> {
    return new Set(wordsIn(text).map((word) => this.answered(word)));
  }

  /** How well the texts match, the first the best: 0 is perfect, and nothing means that a word is missing. */
  rank(texts: string[]): number | undefined {
    const found = texts.map((text) => this.found(text));
    const isThere = this.words.every((_, place) => found.some((words) => words.has(place)));
    if (!isThere) return undefined;
    return this.words.length === 0 ? 0 : found.findIndex((words) => words.has(0));
  }

  highlight(text: string, { before, after }: Marks): Highlight {
    let value = '';
    let place = 0;
    for (const word of wordsIn(text)) {
      const answered = this.answered(word);
      if (answered < 0) continue;
      const end = word.start + (this.words[answered]?.length ?? 0);
      value += `${text.slice(place, word.start)}${before}${text.slice(word.start, end)}${after}`;
      place = end;
    }
    const found = this.words.filter((_, index) => this.found(text).has(index)).length;
    const matchLevel = found === 0 ? 'none' : found < this.words.length ? 'partial' : 'full';
    return { value: value + text.slice(place), matchLevel };
  }

  /** The words around the first match. */
  snippet(text: string, marks: Marks): Highlight {
    const words = wordsIn(text);
    const first = Math.max(
      0,
      words.findIndex((word) => this.answered(word) >= 0),
    );
    const from = words.length > SNIPPET_WORDS ? Math.max(0, first - SNIPPET_WORDS / 2) : 0;
    const start = from === 0 ? 0 : (words[from]?.start ?? 0);
    const end = words[from + SNIPPET_WORDS]?.start ?? text.length;
    const { value, matchLevel } = this.highlight(text.slice(start, end).trimEnd(), marks);
    const cut = (isCut: boolean) => (isCut ? marks.ellipsis : '');
    return { value: `${cut(start > 0)}${value}${cut(end < text.length)}`, matchLevel };
  }
}
