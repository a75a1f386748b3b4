import type { FeedOptions } from '../types';

/** Cursor: where a page begins. */
export type PageCursor = Pick<FeedOptions, 'id_lt' | 'id_lte' | 'id_gt' | 'id_gte' | 'offset'>;

/** Returns the cursor in the URL of the next page, or null if there is no next page. */
export function parseCursor(next: string | undefined): PageCursor | null {
  const cursor: PageCursor = {};
  for (const [, name, value = ''] of (next ?? '').matchAll(/[?&](id_[lg]te?|offset)=([^&#]+)/g)) {
    if (name === 'offset') cursor.offset = Number(value);
    else cursor[name as 'id_lt'] = decodeURIComponent(value);
  }
  return Object.keys(cursor).length > 0 ? cursor : null;
}

/** Returns the cursor for newer items, or null if the first page started with the newest item. */
export function getNewerCursor({ id_lte, id_lt }: FeedOptions): PageCursor | null {
  if (id_lte) return { id_gt: id_lte };
  return id_lt ? { id_gte: id_lt } : null;
}

const cursorFields = ['id_lt', 'id_lte', 'id_gt', 'id_gte', 'offset'];

/** Returns the options of the first page with another cursor. */
export const withCursor = (options: FeedOptions, cursor: PageCursor): FeedOptions => ({
  ...Object.fromEntries(Object.entries(options).filter(([name]) => !cursorFields.includes(name))),
  ...cursor,
});
