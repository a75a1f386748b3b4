/**
 * Parses the date at the start of a string, with or without leading zeros. Returns it as "1980-07-04", or null if it's
 * invalid.
 */
export function toIsoDate(text: string): string | null {
  const [, year = '', month = '', day = ''] =
    /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:$|[T\s])/.exec(text) ?? [];
  const parts = [Number(year), Number(month), Number(day)] as const;
  // Calculated in UTC, so that no time zone shifts a birthday.
  const date = new Date(Date.UTC(parts[0], parts[1] - 1, parts[2]));
  const isRealDate = date.getUTCMonth() === parts[1] - 1 && date.getUTCDate() === parts[2];
  return year && isRealDate ? date.toISOString().slice(0, 10) : null;
}

/** Parses a date without a time in the phone's time zone, not in UTC: otherwise, ages would be wrong on the birthday. */
export const dateStringToDateObject = (text: string): Date =>
  new Date(/^\d{4}-\d\d-\d\d$/.test(text) ? `${text}T00:00` : text);

/** Returns the age in full years. */
export function getAgeFromDate(date: Date): number {
  const today = new Date();
  const months = today.getMonth() - date.getMonth();
  const hadBirthday = months > 0 || (months === 0 && today.getDate() >= date.getDate());
  return today.getFullYear() - date.getFullYear() - (hadBirthday ? 0 : 1);
}

/** Whether the member has signed up within the last 24 hours. */
export const isNewUser = ({ dateCreated }: { dateCreated?: number | '' }): boolean =>
  Boolean(dateCreated) && Date.now() - Number(dateCreated) < 86_400_000;
