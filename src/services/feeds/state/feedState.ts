import type {
  ActivityGroup,
  FeedActivity,
  FeedEvent,
  FeedItem,
  FeedOptions,
  FeedPage,
} from '../types';
import { getNewerCursor, parseCursor, type PageCursor } from './pageCursor';

/** A row of a list: one activity, or several activities as a group. */
export type FeedRow = FeedActivity | ActivityGroup;

/** State of a list. Immutable, because rows only re-render when their objects change. */
export interface FeedState {
  /** Status of the first page. */
  status: 'loading' | 'loaded' | 'failed';
  refreshing: boolean;
  /** Ids of the rows, from top to bottom. */
  activityOrder: readonly string[];
  activities: Readonly<Record<string, FeedRow>>;
  /** Cursor of the next older page, null at the end of the list. */
  older: PageCursor | null;
  olderStatus: 'idle' | 'loading' | 'failed';
  /** Cursor of the next newer page, and the id of the row before which that page is inserted. Null if there are no newer rows. */
  newer: { cursor: PageCursor; beforeId: string | undefined } | null;
  /** Realtime changes that the list doesn't show yet. A notice above the list announces them. */
  realtimeAdds: readonly FeedActivity[];
  realtimeDeletes: readonly string[];
  unseen: number;
  unread: number;
  /** Ids of deleted rows. Responses that were pending may still contain them. */
  deleted: readonly string[];
  /** Needed to merge the response of the current refresh with the changes since it started. */
  currentRefresh: {
    /** Ids of rows that were inserted since the start. They stay in the list, since the response may not contain them. */
    inserted: readonly string[];
    /** Number of `realtimeAdds` at the start. The response contains these posts, so the notice no longer announces them. */
    addsBefore: number;
    /** Number of `realtimeDeletes` at the start. The response no longer contains these posts, so they need no notice either. */
    deletesBefore: number;
  };
}

const noChanges = { inserted: [], addsBefore: 0, deletesBefore: 0 };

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
  currentRefresh: noChanges,
};

/**
 * Returns the rows of a page by id, without duplicates and deleted ones. Results without an id, such as ads, get one from their
 * index.
 */
function toRows(
  { deleted }: FeedState,
  results: readonly FeedItem[],
  rowCountAbove: number,
): Map<string, FeedRow> {
  const rows = new Map<string, FeedRow>();
  results.forEach((result, index) => {
    const id = result.id ?? `${result.type}-${rowCountAbove + index}`;
    if (!rows.has(id) && !deleted.includes(id)) rows.set(id, result as FeedRow);
  });
  return rows;
}

/** Like `splice`, but returns a new array. */
const toSpliced = <T>(
  list: readonly T[],
  index: number,
  deleteCount: number,
  ...newItems: T[]
): T[] => [...list.slice(0, index), ...newItems, ...list.slice(index + deleteCount)];

const getCounts = (state: FeedState, { unseen, unread }: FeedPage<FeedItem>) => ({
  unseen: unseen ?? state.unseen,
  unread: unread ?? state.unread,
});

export const refreshStarted = (state: FeedState): FeedState => ({
  ...state,
  status: state.status === 'failed' ? 'loading' : state.status,
  refreshing: true,
  olderStatus: 'idle',
  currentRefresh: {
    ...noChanges,
    addsBefore: state.realtimeAdds.length,
    deletesBefore: state.realtimeDeletes.length,
  },
});

export const refreshFailed = (state: FeedState): FeedState => ({
  ...state,
  status: state.status === 'loaded' ? 'loaded' : 'failed',
  refreshing: false,
});

/** Replaces all rows, except for those that were inserted since the refresh started. */
export function withFirstPage(
  state: FeedState,
  page: FeedPage<FeedItem>,
  options: FeedOptions = {},
): FeedState {
  const { inserted, addsBefore, deletesBefore } = state.currentRefresh;
  const rows = toRows(state, page.results, 0);
  const activityOrder = [...rows.keys()];
  const newerCursor = getNewerCursor(options);
  // The list opens at this post. It needn't be the first row: there may be a pinned post and newer posts above it.
  const startId = options.id_lte;
  const insertBeforeId = startId && rows.has(startId) ? startId : activityOrder[0];

  state.activityOrder.forEach((id, index) => {
    const row = state.activities[id];
    if (!row || !inserted.includes(id) || rows.has(id)) return;
    rows.set(id, row);
    activityOrder.splice(index, 0, id);
  });
  return {
    ...state,
    ...getCounts(state, page),
    status: 'loaded',
    refreshing: false,
    activityOrder,
    activities: Object.fromEntries(rows),
    older: parseCursor(page.next),
    olderStatus: 'idle',
    newer: newerCursor && { cursor: newerCursor, beforeId: insertBeforeId },
    realtimeAdds: state.realtimeAdds.slice(addsBefore),
    realtimeDeletes: state.realtimeDeletes.slice(deletesBefore),
    currentRefresh: noChanges,
  };
}

/** Returns the rows that aren't in the list yet. */
const getNewRows = (state: FeedState, rows: Map<string, FeedRow>) =>
  [...rows].filter(([id]) => !state.activities[id]);

function insertAt(state: FeedState, index: number, rows: [string, FeedRow][]): FeedState {
  if (rows.length === 0) return state;
  const ids = rows.map(([id]) => id);
  return {
    ...state,
    activityOrder: toSpliced(state.activityOrder, index, 0, ...ids),
    activities: { ...state.activities, ...Object.fromEntries(rows) },
  };
}

export const olderPageStarted = (state: FeedState): FeedState => ({
  ...state,
  olderStatus: 'loading',
});
export const olderPageFailed = (state: FeedState): FeedState => ({
  ...state,
  olderStatus: 'failed',
});

export function withOlderPage(state: FeedState, page: FeedPage<FeedItem>): FeedState {
  const end = state.activityOrder.length;
  return {
    ...insertAt(state, end, getNewRows(state, toRows(state, page.results, end))),
    ...getCounts(state, page),
    older: parseCursor(page.next),
    olderStatus: 'idle',
  };
}

export function withNewerPage(state: FeedState, page: FeedPage<FeedItem>): FeedState {
  const insertBeforeId = state.newer?.beforeId;
  const index = insertBeforeId === undefined ? 0 : state.activityOrder.indexOf(insertBeforeId);
  const allRows = toRows(state, page.results, state.activityOrder.length);
  const rows = getNewRows(state, allRows);
  // The rows of the next newer page belong above those of this one.
  const [firstId = insertBeforeId] = allRows.keys();
  const cursor = parseCursor(page.next);
  return {
    ...insertAt(state, Math.max(0, index), rows),
    // A cursor with `id_lt` would lead to older rows.
    newer: cursor && (cursor.id_gt || cursor.id_gte) ? { cursor, beforeId: firstId } : null,
  };
}

const getTime = (row: FeedRow): string => ('activities' in row ? row.updated_at : row.time) ?? '';

/**
 * Sets the cursor above the newest row, to load rows that were missed while realtime events were lost. They are inserted below the
 * pinned rows at the top.
 */
export function withNewerCursor(state: FeedState, pinnedCount = 0): FeedState {
  const [newest] = Object.values(state.activities).sort((a, b) =>
    getTime(b).localeCompare(getTime(a)),
  );
  if (!newest || state.newer) return state;
  const index = Math.max(pinnedCount, state.activityOrder.indexOf(newest.id));
  return {
    ...state,
    newer: { cursor: { id_gt: newest.id }, beforeId: state.activityOrder[index] },
  };
}

/** Inserts new activities, newest first. Ignores those that are already listed or were deleted. */
export function withActivities(
  state: FeedState,
  activities: readonly FeedRow[],
  index = 0,
): FeedState {
  const newestFirst = [...activities].sort((a, b) => getTime(b).localeCompare(getTime(a)));
  const rows = getNewRows(state, toRows(state, newestFirst, state.activityOrder.length));
  if (rows.length === 0) return state;
  const { inserted } = state.currentRefresh;
  return {
    ...insertAt(state, index, rows),
    currentRefresh: {
      ...state.currentRefresh,
      inserted: [...inserted, ...rows.map(([id]) => id)],
    },
  };
}

/** Removes a deleted activity's row for good: pending responses can't add it again. */
export function withoutActivity(state: FeedState, id: string): FeedState {
  return { ...withoutRow(state, id), deleted: [...state.deleted, id] };
}

/** Removes a row without marking it as deleted. A group, for example, comes back when another activity is added to it. */
export function withoutRow(state: FeedState, id: string): FeedState {
  if (!state.activities[id]) return state;
  const activities = { ...state.activities };
  delete activities[id];
  const index = state.activityOrder.indexOf(id);
  const activityOrder = toSpliced(state.activityOrder, index, 1);
  const { newer, older } = state;
  return {
    ...state,
    activities,
    activityOrder,
    newer: newer?.beforeId === id ? { ...newer, beforeId: activityOrder[index] } : newer,
    // At the service, the rows below have moved up by one as well.
    older: older?.offset ? { ...older, offset: older.offset - 1 } : older,
  };
}

/** Returns the path of an activity in `activities`: the id of its row, and its index if the row is a group. */
export function getActivityPath(state: FeedState, activityId: string): (string | number)[] {
  if (state.activities[activityId]) return [activityId];
  for (const id of state.activityOrder) {
    const row = state.activities[id];
    if (!row || !('activities' in row)) continue;
    const index = row.activities.findIndex((activity) => activity.id === activityId);
    if (index >= 0) return [id, 'activities', index];
  }
  return [activityId];
}

/** Applies a filter to each row. The filter may also return a changed row, for example a smaller group. */
export function filterRows(
  state: FeedState,
  filter: (rows: readonly FeedRow[]) => FeedRow[],
): FeedState {
  return state.activityOrder.reduce((result, id) => {
    const row = state.activities[id];
    const [filtered] = row ? filter([row]) : [];
    if (!filtered) return withoutRow(result, id);
    return filtered === row
      ? result
      : { ...result, activities: { ...result.activities, [id]: filtered } };
  }, state);
}

/** Adds a realtime event to the changes that the notice above the list announces. */
export function withAnnouncedChanges(
  state: FeedState,
  { new: added, deleted }: FeedEvent,
): FeedState {
  const { realtimeAdds, realtimeDeletes } = state;
  const isNew = ({ id }: FeedActivity) =>
    !state.activities[id] && !realtimeAdds.some((activity) => activity.id === id);
  const isNewDeletion = (id: string) =>
    !realtimeDeletes.includes(id) && !realtimeAdds.some((activity) => activity.id === id);
  return {
    ...state,
    realtimeAdds: [...realtimeAdds, ...added.filter(isNew)].filter(
      ({ id }) => !deleted.includes(id),
    ),
    realtimeDeletes: [...realtimeDeletes, ...deleted.filter(isNewDeletion)],
  };
}
