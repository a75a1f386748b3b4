import type { CodeMap } from '@/lib/profileAnswers';

/** Sorts answers by code, ignoring case. Returns them together with their texts in the same order. */
export function orderedAnswers(answers: CodeMap): [answers: CodeMap, texts: string[]] {
  const entries = Object.entries(answers).sort(([a], [b]) =>
    a.toLowerCase().localeCompare(b.toLowerCase()),
  );
  return [Object.fromEntries(entries), entries.map(([, text]) => text)];
}
