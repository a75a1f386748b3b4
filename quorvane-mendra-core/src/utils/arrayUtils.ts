type MaybeList<T> = readonly T[] | null | undefined;

export const sortArrayNumerically = (numbers: readonly number[]): number[] =>
  [...numbers].sort((a, b) => a - b);

export const isArrayEmpty = (list: MaybeList<unknown>): boolean => !list?.length;

/** False for no list and for an empty one; only the value false itself counts as false. */
export const andBools = (list: MaybeList<unknown>): boolean =>
  !!list?.length && !list.includes(false);

/** False for no list and for an empty one; only the value true itself counts as true. */
export const orBools = (list: MaybeList<unknown>): boolean => !!list?.includes(true);

export const getLastItem = <T>(list: MaybeList<T>): T | undefined => list?.[list.length - 1];

export const getRandomItem = <T>(list: MaybeList<T>): T | undefined =>
  list?.[Math.floor(Math.random() * list.length)];

export const shuffle = <T>(list: readonly T[]): T[] => {
  const shuffled = [...list];
  for (let last = shuffled.length - 1; last >= 0; last--) {
    const picked = Math.floor(Math.random() * (last + 1));
    [shuffled[last], shuffled[picked]] = [shuffled[picked] as T, shuffled[last] as T];
  }
  return shuffled;
};

export const breakArrayIntoChunks = <T>(list: readonly T[], chunkSize: number): T[][] =>
  Array.from({ length: Math.ceil(list.length / chunkSize) }, (_, index) =>
    list.slice(index * chunkSize, (index + 1) * chunkSize),
  );
