const dateTimePattern = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?$/;

/** Returns a copy of parsed JSON in which all date-time strings are converted to dates, also nested ones. */
export function parseDates(value: unknown): unknown {
  if (typeof value === 'string') {
    const date = dateTimePattern.test(value) && new Date(value);
    return date && !Number.isNaN(date.getTime()) ? date : value;
  }
  if (Array.isArray(value)) return value.map(parseDates);
  if (typeof value !== 'object' || !value || value instanceof Date) return value;
  return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, parseDates(part)]));
}
