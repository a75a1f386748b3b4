const isSame = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** The record with what the newer one says. Nothing is another object that says the same: rows tell by that whether to draw. */
export function merged<Item extends object>(record: Item, newer: Item): Item {
  const changes = Object.entries(newer).filter(
    ([name, value]) => value !== undefined && !isSame(value, record[name as keyof Item]),
  );
  return changes.length > 0 ? { ...record, ...Object.fromEntries(changes) } : record;
}
