import type { CodeMap } from './profileAnswers';

/** Returns the chosen options that are still offered, with the texts they had when they were chosen. */
export function getEnabledOptions(
  chosenOptions: CodeMap | undefined,
  options: readonly { code: string }[] | undefined,
): CodeMap {
  const offeredCodes = new Set(options?.map(({ code }) => code));
  return Object.fromEntries(
    Object.entries(chosenOptions ?? {}).filter(([code]) => offeredCodes.has(code)),
  );
}
