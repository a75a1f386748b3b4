import { FilterType } from 'quorvane-mendra-core';
import type { Body } from '../service/body';
import { Refusal } from '../service/refusal';

type Stored = Record<string, unknown>;

/** The value at a path such as "category.code". */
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

function matches(record: Stored, filter: Body): boolean {
  if (filter.has('leftFilter')) {
    const left = matches(record, filter.record('leftFilter'));
    if (filter.raw('rightFilter') == null) return left;
    const right = () => matches(record, filter.record('rightFilter'));
    return filter.flag('or') ? left || right() : left && right();
  }
  if (filter.text('type') !== FilterType.EQUAL)
    throw new Refusal(400, `Lists can't be filtered by ${filter.text('type') || 'nothing'}.`);
  return valueAt(record, filter.text('field')) === filter.raw('value');
}

/** What a list search finds: all its filters hold. */
export function find<T extends Stored>(records: T[], query: Body) {
  const filters = query.records('filters');
  const found = records.filter((record) => filters.every((filter) => matches(record, filter)));
  const sort = query.record('sort');
  const field = sort.text('field');
  if (field) {
    const direction = sort.flag('ascending') === false ? -1 : 1;
    const order = (record: T) => valueAt(record, field) ?? '';
    found.sort((one, other) => (order(one) < order(other) ? -direction : direction));
  }
  const paging = query.record('paging');
  const start = paging.number('startIndex') ?? 0;
  const items = found.slice(start, start + (paging.number('count') ?? found.length));
  return { items, count: found.length, startIndex: start };
}
