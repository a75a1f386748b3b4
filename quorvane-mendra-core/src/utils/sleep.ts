export const sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Lets everything that already waits run first. */
export const macrotask = (): Promise<void> => sleep(0);
