/** Sorts records from oldest to newest. The service's timestamps can be compared as strings. */
export const sortByDate = <Item extends { created_at: string }>(records: readonly Item[]): Item[] =>
  [...records].sort((a, b) =>
    a.created_at === b.created_at ? 0 : a.created_at < b.created_at ? -1 : 1,
  );
