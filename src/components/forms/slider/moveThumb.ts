export type Scale = { min: number; max: number; step: number };

/** Rounds a value to the nearest step of the scale. */
export function snap(value: number, { min, max, step }: Scale): number {
  const nearestStep = min + Math.round((value - min) / step) * step;
  return Math.min(max, Math.max(min, nearestStep));
}

/** Returns the values after moving one thumb. It can't pass the other thumb, and keeps a distance of at least `minGap`. */
export function moveThumb(
  values: readonly number[],
  thumbIndex: number,
  value: number,
  scale: Scale,
  minGap = 0,
): number[] {
  const { min, max, step } = scale;
  const roundedGap = Math.ceil(minGap / step) * step;
  const lowest = (values[thumbIndex - 1] ?? min - roundedGap) + roundedGap;
  const highest = (values[thumbIndex + 1] ?? max + roundedGap) - roundedGap;
  const next = Math.min(highest, Math.max(lowest, snap(value, scale)));
  // If there isn't enough space for the minimum distance, the thumb doesn't move.
  return values.map((previous, index) =>
    index === thumbIndex && lowest <= highest ? next : previous,
  );
}

/**
 * Returns the index of the thumb that a touch at this value should move. Returns undefined if both thumbs are at this value: call it
 * again when the finger has moved, because the direction then decides.
 */
export function getTouchedThumbIndex(
  values: readonly number[],
  value: number,
  scale: Scale,
): number | undefined {
  const [lower = 0, upper = lower] = values;
  if (values.length < 2) return 0;
  if (lower === upper && snap(value, scale) === lower) return undefined;
  return value > (lower + upper) / 2 ? 1 : 0;
}
