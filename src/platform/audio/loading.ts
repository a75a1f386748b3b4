import { AudioError } from './types';

/** After this time, members assume that the recording won't start. */
const TIMEOUT_MS = 15_000;

export const isWebUrl = (text: string): boolean => /^https?:\/\/[^/]/i.test(text);

/** Starts loading a recording. `done` settles when the caller reports the result with `settle`, or rejects after a timeout. */
export function startLoading(url: string, load: () => void) {
  let settle: (failure?: AudioError) => void = () => {};
  const done = new Promise<void>((resolve, reject) => {
    const timer = setTimeout(() => reject(new AudioError('preparefail', 'No answer')), TIMEOUT_MS);
    settle = (failure) => {
      clearTimeout(timer);
      if (failure) reject(failure);
      else resolve();
    };
  });
  if (isWebUrl(url)) load();
  else settle(new AudioError('invalidpath'));
  return { done, settle };
}
