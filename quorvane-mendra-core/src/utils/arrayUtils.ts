type MaybeList<T> = readonly T[] | null | undefined;

export const sortArrayNumerically = (numbers: readonly number[]): number[] =>
  [...numbers].sort((a, b) => a - b);

export const isArrayEmpty = (list: MaybeList<unknown>): boolean => !list?.length;

/** Whether no entry is `false`. Other falsy values are allowed. Returns false for missing and empty lists. */
export const andBools = (list: MaybeList<unknown>): boolean =>
  !!list?.length && !list.includes(false);

/** Whether any entry is `true`. Other truthy values don't count. */
export const orBools = (list: MaybeList<unknown>): boolean => !!list?.includes(true);

export const getLastItem = <T>(list: MaybeList<T>): T | undefined => list?.[list.length - 1];

export const getRandomItem = <T>(list: MaybeList<T>): T | undefined =>
  list?.[Math.floor(Math.random() * list.length)];

export const shuffle = <T>(list: readonly T[]): T[] => {
  const shuffled = [...list];
  for (let index = shuffled.length - 1; index >= 0; index--) {
    const randomIndex = Math.floor(Math.random() * (index + 1));
    [shuffled[index], shuffled[randomIndex]] = [shuffled[randomIndex] as T, shuffled[index] as T];
  }
  return shuffled;
};

export const breakArrayIntoChunks = <T>(list: readonly T[], chunkSize: number): T[][] =>
  Array.from({ length: Math.ceil(list.length / chunkSize) }, (_, index) =>
    list.slice(index * chunkSize, (index + 1) * chunkSize),
  );
