interface Word {
  text: string;
  /** Index of the first character. */
  start: number;
}

const normalize = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();

const wordsIn = (text: string): Word[] =>
  [...text.matchAll(/[\p{L}\p{N}]+/gu)].map((word) => ({
    text: normalize(word[0]),
    start: word.index,
  }));

export interface Marks {
  before: string;
  after: string;
  /** Replaces the parts that a snippet leaves out. */
  ellipsis: string;
}

export interface Highlight {
  value: string;
  matchLevel: 'none' | 'partial' | 'full';
}

const SNIPPET_WORDS = 20;

/** A search query. Its last word may be incomplete, because the user could still be typing. */
export class Query {
  private readonly words: string[];

  constructor(text: string) {
    this.words = wordsIn(text).map((word) => word.text);
  }

  /** Returns the index of the query's word that this word matches, or -1. */
  private getMatchIndex({ text }: Word): number {
    const last = this.words.length - 1;
    const exactIndex = this.words.indexOf(text);
    return exactIndex < 0 && last >= 0 && text.startsWith(this.words[last] ?? '')
      ? last
      : exactIndex;
  }

  private getMatchIndexes(text: string): Set<number> {
    return new Set(wordsIn(text).map((word) => this.getMatchIndex(word)));
  }

  /**
   * Returns how well a record's texts match; lower is better. This is the index of the first text that contains the query's
   * first word. Returns undefined if a word of the query is in none of the texts.
   */
  rank(texts: string[]): number | undefined {
    const matches = texts.map((text) => this.getMatchIndexes(text));
    const hasAllWords = this.words.every((_, index) =>
      matches.some((matchedIndexes) => matchedIndexes.has(index)),
    );
    if (!hasAllWords) return undefined;
    return this.words.length === 0
      ? 0
      : matches.findIndex((matchedIndexes) => matchedIndexes.has(0));
  }

  highlight(text: string, { before, after }: Marks): Highlight {
    let value = '';
    let copiedTo = 0;
    for (const word of wordsIn(text)) {
      const matchIndex = this.getMatchIndex(word);
      if (matchIndex < 0) continue;
      const end = word.start + (this.words[matchIndex]?.length ?? 0);
      value += `${text.slice(copiedTo, word.start)}${before}${text.slice(word.start, end)}${after}`;
      copiedTo = end;
    }
    const matchCount = this.words.filter((_, index) =>
      this.getMatchIndexes(text).has(index),
    ).length;
    const matchLevel =
      matchCount === 0 ? 'none' : matchCount < this.words.length ? 'partial' : 'full';
    return { value: value + text.slice(copiedTo), matchLevel };
  }

  /** Returns an excerpt around the first match. */
  snippet(text: string, marks: Marks): Highlight {
    const words = wordsIn(text);
    const matchingWord = Math.max(
      0,
      words.findIndex((word) => this.getMatchIndex(word) >= 0),
    );
    const firstWord =
      words.length > SNIPPET_WORDS ? Math.max(0, matchingWord - SNIPPET_WORDS / 2) : 0;
    const start = firstWord === 0 ? 0 : (words[firstWord]?.start ?? 0);
    const end = words[firstWord + SNIPPET_WORDS]?.start ?? text.length;
    const { value, matchLevel } = this.highlight(text.slice(start, end).trimEnd(), marks);
    const ellipsisIf = (isCut: boolean) => (isCut ? marks.ellipsis : '');
    return {
      value: `${ellipsisIf(start > 0)}${value}${ellipsisIf(end < text.length)}`,
      matchLevel,
    };
  }
}
