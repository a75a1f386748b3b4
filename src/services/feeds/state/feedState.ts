import type {
  ActivityGroup,
  FeedActivity,
  FeedEvent,
  FeedItem,
  FeedOptions,
  FeedPage,
} from '../types';
import { markAbove, markIn, type PageMark } from './paging';

/** A row of a list: one activity, or several that are read as one line. */
export type FeedEntry = FeedActivity | ActivityGroup;

/** What a list holds. All of it is replaced, never changed: rows tell by that whether to draw again. */
export interface FeedState {
  /** Of the first page. */
  status: 'loading' | 'loaded' | 'failed';
  refreshing: boolean;
  activityOrder: readonly string[];
  activities: Readonly<Record<string, FeedEntry>>;
  /** Where the page below begins; null at the end. */
  older: PageMark | null;
  olderStatus: 'idle' | 'loading' | 'failed';
  /** Where the page above begins, and the row that it stands before. */
  newer: { mark: PageMark; before: string | undefined } | null;
  /** What arrived and went while the member looks, and isn't shown yet. */
  realtimeAdds: readonly FeedActivity[];
  realtimeDeletes: readonly string[];
  unseen: number;
  unread: number;
  /** A page that was on its way when these went must not bring them back. */
  deleted: readonly string[];
  /** What happened since the running refresh was asked for, which its answer may not know. */
  sinceRefresh: { inserted: readonly string[]; adds: number; deletes: number };
}

const nothingSince = { inserted: [], adds: 0, deletes: 0 };

export const emptyFeed: FeedState = {
  status: 'loading',
  refreshing: false,
  activityOrder: [],
  activities: {},
  older: null,
  olderStatus: 'idle',
  newer: null,
  realtimeAdds: [],
  realtimeDeletes: [],
  unseen: 0,
  unread: 0,
  deleted: [],
  sinceRefresh: nothingSince,
};

/** The entries of a page by id, each once. What stands between posts may have none: it gets one from its place. */
function keyed(
  { deleted }: FeedState,
  results: readonly FeedItem[],
  above: number,
): Map<string, FeedEntry> {
  const entries = new Map<string, FeedEntry>();
  results.forEach((item, place) => {
    const id = item.id ?? `${item.type}-${above + place}`;
    if (!entries.has(id) && !deleted.includes(id)) entries.set(id, item as FeedEntry);
  });
  return entries;
}

/** The list without the entries at the place, and with the new ones there. */
const spliced = <T>(list: readonly T[], place: number, count: number, ...entries: T[]): T[] => [
  ...list.slice(0, place),
  ...entries,
  ...list.slice(place + count),
];

const countsIn = (state: FeedState, { unseen, unread }: FeedPage<FeedItem>) => ({
  unseen: unseen ?? state.unseen,
  unread: unread ?? state.unread,
});

export const refreshStarted = (state: FeedState): FeedState => ({
  ...state,
  status: state.status === 'failed' ? 'loading' : state.status,
  refreshing: true,
  olderStatus: 'idle',
  sinceRefresh: {
    ...nothingSince,
    adds: state.realtimeAdds.length,
    deletes: state.realtimeDeletes.length,
  },
});

export const refreshFailed = (state: FeedState): FeedState => ({
  ...state,
  status: state.status === 'loaded' ? 'loaded' : 'failed',
  refreshing: false,
});

/** The first page takes the place of all that was there. */
export function withFirstPage(
  state: FeedState,
  page: FeedPage<FeedItem>,
  options: FeedOptions = {},
): FeedState {
  const { inserted, adds, deletes } = state.sinceRefresh;
  const entries = keyed(state, page.results, 0);
  const activityOrder = [...entries.keys()];
  const above = markAbove(options);
  const bound = options.id_lte;
  const before = bound && entries.has(bound) ? bound : activityOrder[0];

  state.activityOrder.forEach((id, place) => {
    const current = state.activities[id];
    if (!current || !inserted.includes(id) || entries.has(id)) return;
    entries.set(id, current);
    activityOrder.splice(place, 0, id);
  });
  return {
    ...state,
    ...countsIn(state, page),
    status: 'loaded',
    refreshing: false,
    activityOrder,
    activities: Object.fromEntries(entries),
    older: markIn(page.next),
    olderStatus: 'idle',
    newer: above && { mark: above, before },
    realtimeAdds: state.realtimeAdds.slice(adds),
    realtimeDeletes: state.realtimeDeletes.slice(deletes),
    sinceRefresh: nothingSince,
  };
}

/** Those entries that aren't in the list yet. */
const fresh = (state: FeedState, entries: Map<string, FeedEntry>) =>
  [...entries].filter(([id]) => !state.activities[id]);

function insertAt(state: FeedState, place: number, entries: [string, FeedEntry][]): FeedState {
  if (entries.length === 0) return state;
  const ids = entries.map(([id]) => id);
  return {
    ...state,
    activityOrder: spliced(state.activityOrder, place, 0, ...ids),
    activities: { ...state.activities, ...Object.fromEntries(entries) },
  };
}

export const olderStarted = (state: FeedState): FeedState => ({ ...state, olderStatus: 'loading' });
export const olderFailed = (state: FeedState): FeedState => ({ ...state, olderStatus: 'failed' });

export function withOlderPage(state: FeedState, page: FeedPage<FeedItem>): FeedState {
  const end = state.activityOrder.length;
  return {
    ...insertAt(state, end, fresh(state, keyed(state, page.results, end))),
    ...countsIn(state, page),
    older: markIn(page.next),
    olderStatus: 'idle',
  };
}

export function withNewerPage(state: FeedState, page: FeedPage<FeedItem>): FeedState {
  const before = state.newer?.before;
  const place = before === undefined ? 0 : state.activityOrder.indexOf(before);
  const all = keyed(state, page.results, state.activityOrder.length);
  const entries = fresh(state, all);
  const [topmost = before] = all.keys();
  const mark = markIn(page.next);
  return {
    ...insertAt(state, Math.max(0, place), entries),
    newer: mark && (mark.id_gt || mark.id_gte) ? { mark, before: topmost } : null,
  };
}

const timeOf = (entry: FeedEntry): string =>
  ('activities' in entry ? entry.updated_at : entry.time) ?? '';

/** Nobody told of what is new for a while: it is to be read as a page above the newest row. */
export function withMissed(state: FeedState): FeedState {
  const [newest] = Object.values(state.activities).sort((a, b) =>
    timeOf(b).localeCompare(timeOf(a)),
  );
  return newest && !state.newer
    ? { ...state, newer: { mark: { id_gt: newest.id }, before: newest.id } }
    : state;
}

/** Puts new activities at the place, the newest first. Those that are there or were deleted are left out. */
export function withActivities(
  state: FeedState,
  activities: readonly FeedEntry[],
  position = 0,
): FeedState {
  const newest = [...activities].sort((a, b) => timeOf(b).localeCompare(timeOf(a)));
  const entries = fresh(state, keyed(state, newest, state.activityOrder.length));
  if (entries.length === 0) return state;
  const { inserted } = state.sinceRefresh;
  return {
    ...insertAt(state, position, entries),
    sinceRefresh: {
      ...state.sinceRefresh,
      inserted: [...inserted, ...entries.map(([id]) => id)],
    },
  };
}

export function withoutActivity(state: FeedState, id: string): FeedState {
  return { ...withoutRow(state, id), deleted: [...state.deleted, id] };
}

/** It may come back: a line that sums up several activities does with the next of them. */
export function withoutRow(state: FeedState, id: string): FeedState {
  if (!state.activities[id]) return state;
  const activities = { ...state.activities };
  delete activities[id];
  const place = state.activityOrder.indexOf(id);
  const activityOrder = spliced(state.activityOrder, place, 1);
  const { newer, older } = state;
  return {
    ...state,
    activities,
    activityOrder,
    newer: newer?.before === id ? { ...newer, before: activityOrder[place] } : newer,
    // The rows below have moved up by one at the service as well.
    older: older?.offset ? { ...older, offset: older.offset - 1 } : older,
  };
}

/** The row that an activity stands in, and its place there when the row is a group. */
export function getActivityPath(state: FeedState, activityId: string): (string | number)[] {
  if (state.activities[activityId]) return [activityId];
  for (const id of state.activityOrder) {
    const entry = state.activities[id];
    if (!entry || !('activities' in entry)) continue;
    const place = entry.activities.findIndex((activity) => activity.id === activityId);
    if (place >= 0) return [id, 'activities', place];
  }
  return [activityId];
}

/** Only the rows that `sift` leaves, as it leaves them. */
export function sifted(
  state: FeedState,
  sift: (entries: readonly FeedEntry[]) => FeedEntry[],
): FeedState {
  return state.activityOrder.reduce((rest, id) => {
    const entry = state.activities[id];
    const [left] = entry ? sift([entry]) : [];
    if (!left) return withoutRow(rest, id);
    return left === entry ? rest : { ...rest, activities: { ...rest.activities, [id]: left } };
  }, state);
}

/** Keeps what arrived and went for the notice above the list. */
export function withNotice(state: FeedState, { new: arrived, deleted }: FeedEvent): FeedState {
  const { realtimeAdds, realtimeDeletes } = state;
  const isNew = ({ id }: FeedActivity) =>
    !state.activities[id] && !realtimeAdds.some((known) => known.id === id);
  const unannounced = (id: string) =>
    !realtimeDeletes.includes(id) && !realtimeAdds.some((known) => known.id === id);
  return {
    ...state,
    realtimeAdds: [...realtimeAdds, ...arrived.filter(isNew)].filter(
      ({ id }) => !deleted.includes(id),
    ),
    realtimeDeletes: [...realtimeDeletes, ...deleted.filter(unannounced)],
  };
}
