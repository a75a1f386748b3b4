type Table = { [key: string]: unknown };
/** A record laid over another: its values win, lists replace lists whole. */
type Merged<Base, Over> = Over extends readonly unknown[]
  ? Over
  : Base extends readonly unknown[]
    ? Over
    : Over extends object
      ? Base extends object
        ? {
            [K in keyof Base | keyof Over]: K extends keyof Over
              ? K extends keyof Base
                ? Merged<Base[K], Over[K]>
                : Over[K]
              : K extends keyof Base
                ? Base[K]
                : never;
          }
        : Over
      : Over;

export const isObject = (value: unknown): value is Table =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Lays each source over the target, in the target itself. */
export function mergeDeep<Base, Over>(target: Base, source: Over): Merged<Base, Over>;
export function mergeDeep(target: unknown, ...sources: unknown[]): unknown;
export function mergeDeep(target: unknown, ...sources: unknown[]): unknown {
  for (const source of sources) {
    if (!isObject(target) || !isObject(source)) continue;
    for (const [key, value] of Object.entries(source)) {
      if (key === '__proto__') continue;
      if (isObject(value)) mergeDeep((target[key] ??= {}), value);
      else target[key] = value;
    }
  }
  return target;
}
