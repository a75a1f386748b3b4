import { isObject } from '@/resources/mergeDeep';

/** Applies the changes between `previous` and `next` to the saved value, at any depth. Arrays are replaced as a whole. */
export function applyChanges(saved: unknown, previous: unknown, next: unknown): unknown {
  if (previous === next) return saved;
  if (!isObject(saved) || !isObject(previous) || !isObject(next)) return next;
  const changedNames = Object.keys({ ...previous, ...next }).filter(
    (name) => previous[name] !== next[name],
  );
  const changes = changedNames.map((name) => [
    name,
    applyChanges(saved[name], previous[name], next[name]),
  ]);
  return { ...saved, ...Object.fromEntries(changes) };
}
