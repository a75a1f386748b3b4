import type { CodeMap } from '@/lib/profileAnswers';

/** The answers in the order of their codes, letter case aside, and their texts in that order. */
export function orderedAnswers(answers: CodeMap): [answers: CodeMap, texts: string[]] {
  const entries = Object.entries(answers).sort(([a], [b]) =>
    a.toLowerCase().localeCompare(b.toLowerCase()),
  );
  return [Object.fromEntries(entries), entries.map(([, text]) => text)];
}
