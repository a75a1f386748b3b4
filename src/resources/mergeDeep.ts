type PlainObject = { [key: string]: unknown };
/** The type of merged objects. Values of `Source` win, and its lists replace lists as a whole. */
type Merged<Base, Source> = Source extends readonly unknown[]
  ? Source
  : Base extends readonly unknown[]
    ? Source
    : Source extends object
      ? Base extends object
        ? {
            [K in keyof Base | keyof Source]: K extends keyof Source
              ? K extends keyof Base
                ? Merged<Base[K], Source[K]>
                : Source[K]
              : K extends keyof Base
                ? Base[K]
                : never;
          }
        : Source
      : Source;

export const isObject = (value: unknown): value is PlainObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Merges the sources into the target, which is modified and returned. Lists are replaced as a whole. */
export function mergeDeep<Base, Source>(target: Base, source: Source): Merged<Base, Source>;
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
