import { AudioFailure } from './types';

/** Whoever waits longer believes that nothing will come. */
const LIMIT = 15_000;

export const isAddress = (text: string): boolean => /^https?:\/\/[^/]/i.test(text);

/** Begins to load a recording and waits until `settle` is told how it went. */
export function startLoading(address: string, begin: () => void) {
  let settle: (failure?: AudioFailure) => void = () => {};
  const done = new Promise<void>((resolve, reject) => {
    const late = setTimeout(() => reject(new AudioFailure('preparefail', 'No answer')), LIMIT);
    settle = (failure) => {
      clearTimeout(late);
      if (failure) reject(failure);
      else resolve();
    };
  });
  if (isAddress(address)) begin();
  else settle(new AudioFailure('invalidpath'));
  return { done, settle };
}
