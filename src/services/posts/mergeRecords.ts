const isEqual = (a: unknown, b: unknown): boolean =>
  a === b || JSON.stringify(a) === JSON.stringify(b);

/** Merges the newer record into the older one. Equal values keep their identity, so that rows don't re-render. */
export function mergeRecords<Item extends object>(record: Item, newer: Item): Item {
  const changes = Object.entries(newer).filter(
    ([name, value]) => value !== undefined && !isEqual(value, record[name as keyof Item]),
  );
  return changes.length > 0 ? { ...record, ...Object.fromEntries(changes) } : record;
}
