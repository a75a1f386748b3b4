let last = 0;

/** Times carry microseconds and no zone, and are UTC. They sort as texts. */
const fromMicroseconds = (value: number) =>
  new Date(Math.floor(value / 1000)).toISOString().slice(0, -1) +
  String(value % 1000).padStart(3, '0');

/** Later than every answer before, so that things made in the same millisecond keep their order. */
export function now(): string {
  last = Math.max(Date.now() * 1000, last + 1);
  return fromMicroseconds(last);
}

/** Undefined when it is no time. */
export function toFeedTime(time: number | string): string | undefined {
  const zoned = typeof time === 'string' && !/(Z|[+-]\d\d:?\d\d)$/i.test(time) ? `${time}Z` : time;
  const value = new Date(zoned).getTime();
  return Number.isNaN(value) ? undefined : fromMicroseconds(value * 1000);
}

const day = 24 * 60 * 60 * 1000;

/** What a member's clock says may be wrong. But whatever comes from the far future would stand first for ever. */
export function timeWritten(time: string): string {
  const written = toFeedTime(time);
  return written && Date.parse(`${written.slice(0, 23)}Z`) < Date.now() + day ? written : now();
}
