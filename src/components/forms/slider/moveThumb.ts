export type Scale = { min: number; max: number; step: number };

/** The value of the scale that lies nearest. */
export function snap(value: number, { min, max, step }: Scale): number {
  const stop = min + Math.round((value - min) / step) * step;
  return Math.min(max, Math.max(min, stop));
}

/** The values after one thumb was moved there. It never passes the other one, nor comes nearer than `gap`. */
export function moveThumb(
  values: readonly number[],
  thumb: number,
  value: number,
  scale: Scale,
  gap = 0,
): number[] {
  const { min, max, step } = scale;
  const room = Math.ceil(gap / step) * step;
  const lowest = (values[thumb - 1] ?? min - room) + room;
  const highest = (values[thumb + 1] ?? max + room) - room;
  const next = Math.min(highest, Math.max(lowest, snap(value, scale)));
  // Where there is no room at all it stays.
  return values.map((former, index) => (index === thumb && lowest <= highest ? next : former));
}

/** The thumb that a touch there means. Of two that have met, only the way they are moved can tell. */
export function thumbAt(
  values: readonly number[],
  value: number,
  scale: Scale,
): number | undefined {
  const [lower = 0, upper = lower] = values;
  if (values.length < 2) return 0;
  if (lower === upper && snap(value, scale) === lower) return undefined;
  return value > (lower + upper) / 2 ? 1 : 0;
}
