import { NetworkError } from './request';

/** Fails like a lost connection when the answer takes longer than so many milliseconds. */
export function withinTime<Result>(answer: Promise<Result>, limit: number): Promise<Result> {
  let timer: ReturnType<typeof setTimeout>;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new NetworkError()), limit);
  });
  return Promise.race([answer, late]).finally(() => clearTimeout(timer));
}
