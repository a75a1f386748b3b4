let lastTime = 0;

/** The feeds' times are in UTC, with microseconds and without a zone. As strings they sort chronologically. */
const fromMicroseconds = (value: number) =>
  new Date(Math.floor(value / 1000)).toISOString().slice(0, -1) +
  String(value % 1000).padStart(3, '0');

/** Returns the current time, always later than the last result: records of the same millisecond keep their order. */
export function now(): string {
  lastTime = Math.max(Date.now() * 1000, lastTime + 1);
  return fromMicroseconds(lastTime);
}

/** Converts a time to the feeds' format. Returns undefined if the time is invalid. */
export function toFeedTime(time: number | string): string | undefined {
  const timeWithZone =
    typeof time === 'string' && !/(Z|[+-]\d\d:?\d\d)$/i.test(time) ? `${time}Z` : time;
  const value = new Date(timeWithZone).getTime();
  return Number.isNaN(value) ? undefined : fromMicroseconds(value * 1000);
}

const day = 24 * 60 * 60 * 1000;

/**
 * Returns the time sent by a member's device, or now if that time is invalid or more than a day ahead. A post with a time far
 * in the future would stay at the top of its feeds.
 */
export function toPlausibleTime(time: string): string {
  const sentTime = toFeedTime(time);
  return sentTime && Date.parse(`${sentTime.slice(0, 23)}Z`) < Date.now() + day ? sentTime : now();
}
