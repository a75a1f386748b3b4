export type Query = Record<string, string>;

const bounds = ['id_lt', 'id_lte', 'id_gt', 'id_gte'] as const;

const parseCount = (text: string | undefined, fallback: number) =>
  text !== undefined && /^\d+$/.test(text) ? Number(text) : fallback;

/**
 * Returns the URL of the next page: the same query, with `change` instead of the previous position. Leaves out `api_key` and
 * `location`, because the feed SDK adds them to each request.
 */
export function getNextUrl(path: string, query: Query, change: Record<string, string | number>) {
  const unchanged = Object.entries(query).filter(
    ([name]) =>
      !['api_key', 'location', 'offset', ...bounds].includes(name) && !Object.hasOwn(change, name),
  );
  const params = new URLSearchParams([
    ...unchanged,
    ...Object.entries(change).map(([name, value]) => [name, String(value)]),
  ]);
  return `${path}?${params.toString()}`;
}

/**
 * Returns a page of a list that is sorted newest first. `id_lt` and `id_lte` request the items below the given one,
 * `id_gt` and `id_gte` the newer items just above it. Only in the second case, `isTowardsNewer` is true and `next` leads
 * to even newer items.
 */
export function pageOf(
  ids: string[],
  query: Query,
  {
    path,
    timeOf,
    byOffset = false,
    limit: defaultLimit = 25,
    maxLimit = 100,
  }: {
    path: string;
    /** Must also return the time of deleted items, because a client may ask for the page after one. */
    timeOf: (id: string) => string | undefined;
    /** Whether `next` contains an offset instead of an id. For lists that aren't sorted by time. */
    byOffset?: boolean;
    limit?: number;
    maxLimit?: number;
  },
): { ids: string[]; next: string; isTowardsNewer: boolean } {
  const limit = Math.min(parseCount(query.limit, defaultLimit), maxLimit);
  let from = 0;
  let to = ids.length;
  for (const name of bounds) {
    const bound = query[name];
    if (!bound) continue;
    let index = ids.indexOf(bound);
    const exists = index >= 0;
    // If the item was deleted, continue at its time.
    if (!exists) {
      const time = timeOf(bound);
      if (time === undefined) return { ids: [], next: '', isTowardsNewer: false };
      index = ids.findIndex((id) => (timeOf(id) ?? '') <= time);
      if (index < 0) index = ids.length;
    }
    if (name === 'id_lt') from = Math.max(from, exists ? index + 1 : index);
    if (name === 'id_lte') from = Math.max(from, index);
    if (name === 'id_gt') to = Math.min(to, index);
    if (name === 'id_gte') to = Math.min(to, exists ? index + 1 : index);
  }
  const offset = parseCount(query.offset, 0);
  from += offset;
  const isTowardsNewer = Boolean(query.id_gt || query.id_gte) && !query.id_lt && !query.id_lte;
  const all = ids.slice(from, Math.max(from, to));
  const page = isTowardsNewer ? all.slice(Math.max(0, all.length - limit)) : all.slice(0, limit);

  const edge = isTowardsNewer ? page[0] : page.at(-1);
  if (page.length === all.length || edge === undefined)
    return { ids: page, next: '', isTowardsNewer };
  const change = byOffset
    ? { offset: offset + limit, limit }
    : { limit, [isTowardsNewer ? 'id_gt' : 'id_lt']: edge };
  return { ids: page, next: getNextUrl(path, query, change), isTowardsNewer };
}
