import type { FeedOptions } from '../types';

/** Where a page begins. */
export type PageMark = Pick<FeedOptions, 'id_lt' | 'id_lte' | 'id_gt' | 'id_gte' | 'offset'>;

/** What the address of a following page asks for; null when there is none. */
export function markIn(next: string | undefined): PageMark | null {
  const mark: PageMark = {};
  for (const [, name, value = ''] of (next ?? '').matchAll(/[?&](id_[lg]te?|offset)=([^&#]+)/g)) {
    if (name === 'offset') mark.offset = Number(value);
    else mark[name as 'id_lt'] = decodeURIComponent(value);
  }
  return Object.keys(mark).length > 0 ? mark : null;
}

/** What lies above a first page that began below a bound. */
export function markAbove({ id_lte, id_lt }: FeedOptions): PageMark | null {
  if (id_lte) return { id_gt: id_lte };
  return id_lt ? { id_gte: id_lt } : null;
}

const marks = ['id_lt', 'id_lte', 'id_gt', 'id_gte', 'offset'];

/** The options of the first page, from another place on. */
export const optionsAt = (options: FeedOptions, mark: PageMark): FeedOptions => ({
  ...Object.fromEntries(Object.entries(options).filter(([name]) => !marks.includes(name))),
  ...mark,
});
