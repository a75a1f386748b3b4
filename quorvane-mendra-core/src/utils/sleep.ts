export const sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Resolves after everything that is already queued has run. */
export const macrotask = (): Promise<void> => sleep(0);
