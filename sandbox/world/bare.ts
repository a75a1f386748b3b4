/**
 * For what is kept by ids that come from outside. Every object answers to some names by itself, such as "constructor" and
 * "__proto__"; this one doesn't any more.
 */
export function bare<Kept extends object>(kept: Kept): Kept {
  Object.setPrototypeOf(kept, null);
  return kept;
}
