import { isObject } from '@/resources/mergeDeep';

/** The record as it is kept, with all that has changed from `former` to `next`, however deep. A list counts as one value. */
export function withChanges(kept: unknown, former: unknown, next: unknown): unknown {
  if (former === next) return kept;
  if (!isObject(kept) || !isObject(former) || !isObject(next)) return next;
  const names = Object.keys({ ...former, ...next }).filter((name) => former[name] !== next[name]);
  const changes = names.map((name) => [name, withChanges(kept[name], former[name], next[name])]);
  return { ...kept, ...Object.fromEntries(changes) };
}
