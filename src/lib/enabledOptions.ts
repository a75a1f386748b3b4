import type { CodeMap } from './profileAnswers';

/** Returns the chosen options that are still offered, with the texts they had when they were chosen. */
export function getEnabledOptions(
  chosen: CodeMap | undefined,
  options: readonly { code: string }[] | undefined,
): CodeMap {
  const offered = new Set(options?.map(({ code }) => code));
  return Object.fromEntries(Object.entries(chosen ?? {}).filter(([code]) => offered.has(code)));
}
