import { FilterType } from 'quorvane-mendra-core';
import type { Body } from '../service/body';
import { HttpError } from '../service/httpError';

type StoredRecord = Record<string, unknown>;

/** Returns the value at a path such as "category.code". */
const valueAt = (record: unknown, path: string): unknown =>
  path
    .split('.')
    .reduce<unknown>(
      (value, name) =>
        typeof value === 'object' && value !== null
          ? Object.entries(value).find(([key]) => key === name)?.[1]
          : undefined,
      record,
    );

/** Evaluates a filter: either a single comparison, or two filters joined by OR if `or` is set, otherwise by AND. */
function matches(record: StoredRecord, filter: Body): boolean {
  if (filter.has('leftFilter')) {
    const left = matches(record, filter.record('leftFilter'));
    if (filter.raw('rightFilter') == null) return left;
    const right = () => matches(record, filter.record('rightFilter'));
    return filter.flag('or') ? left || right() : left && right();
  }
  if (filter.text('type') !== FilterType.EQUAL)
    throw new HttpError(400, `Lists can't be filtered by ${filter.text('type') || 'nothing'}.`);
  return valueAt(record, filter.text('field')) === filter.raw('value');
}

/** Returns a page of the records that match all filters, sorted as requested. */
export function queryRecords<T extends StoredRecord>(records: T[], query: Body) {
  const filters = query.records('filters');
  const matching = records.filter((record) => filters.every((filter) => matches(record, filter)));
  const sort = query.record('sort');
  const field = sort.text('field');
  if (field) {
    const direction = sort.flag('ascending') === false ? -1 : 1;
    const sortKey = (record: T) => valueAt(record, field) ?? '';
    matching.sort((a, b) => (sortKey(a) < sortKey(b) ? -direction : direction));
  }
  const paging = query.record('paging');
  const start = paging.number('startIndex') ?? 0;
  const items = matching.slice(start, start + (paging.number('count') ?? matching.length));
  return { items, count: matching.length, startIndex: start };
}
