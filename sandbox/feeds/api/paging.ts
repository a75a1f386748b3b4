export type Query = Record<string, string>;

const marks = ['id_lt', 'id_lte', 'id_gt', 'id_gte'] as const;

const whole = (text: string | undefined, otherwise: number) =>
  text !== undefined && /^\d+$/.test(text) ? Number(text) : otherwise;

/** The address that asks for what follows, with everything else as it was asked. */
export function nextAddress(path: string, query: Query, change: Record<string, string | number>) {
  const kept = Object.entries(query).filter(
    ([name]) =>
      !['api_key', 'location', 'offset', ...marks].includes(name) && !Object.hasOwn(change, name),
  );
  const params = new URLSearchParams([
    ...kept,
    ...Object.entries(change).map(([name, value]) => [name, String(value)]),
  ]);
  return `${path}?${params.toString()}`;
}

/**
 * A page of a list that runs from new to old. With `id_gt` or `id_gte` it is the part just above the bound, and `next`
 * leads further up; otherwise it begins at the top or below the bound.
 */
export function pageOf(
  ids: string[],
  query: Query,
  {
    path,
    timeOf,
    byOffset = false,
    limit: usual = 25,
    most = 100,
  }: {
    path: string;
    /** Of anything that was ever listed: a bound may have been deleted. */
    timeOf: (id: string) => string | undefined;
    byOffset?: boolean;
    limit?: number;
    most?: number;
  },
): { ids: string[]; next: string; upwards: boolean } {
  const limit = Math.min(whole(query.limit, usual), most);
  let from = 0;
  let to = ids.length;
  for (const mark of marks) {
    const bound = query[mark];
    if (!bound) continue;
    let place = ids.indexOf(bound);
    const there = place >= 0;
    if (!there) {
      const time = timeOf(bound);
      if (time === undefined) return { ids: [], next: '', upwards: false };
      place = ids.findIndex((id) => (timeOf(id) ?? '') <= time);
      if (place < 0) place = ids.length;
    }
    if (mark === 'id_lt') from = Math.max(from, there ? place + 1 : place);
    if (mark === 'id_lte') from = Math.max(from, place);
    if (mark === 'id_gt') to = Math.min(to, place);
    if (mark === 'id_gte') to = Math.min(to, there ? place + 1 : place);
  }
  const offset = whole(query.offset, 0);
  from += offset;
  const upwards = Boolean(query.id_gt || query.id_gte) && !query.id_lt && !query.id_lte;
  const all = ids.slice(from, Math.max(from, to));
  const page = upwards ? all.slice(Math.max(0, all.length - limit)) : all.slice(0, limit);

  const edge = upwards ? page[0] : page.at(-1);
  if (page.length === all.length || edge === undefined) return { ids: page, next: '', upwards };
  const change = byOffset
    ? { offset: offset + limit, limit }
    : { limit, [upwards ? 'id_gt' : 'id_lt']: edge };
  return { ids: page, next: nextAddress(path, query, change), upwards };
}
