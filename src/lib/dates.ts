/** The calendar day that a text begins with, as "1980-07-04"; leading zeros may lack. Null when there is none. */
export function calendarDate(text: string): string | null {
  const [, year = '', month = '', day = ''] =
    /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:$|[T\s])/.exec(text) ?? [];
  const parts = [Number(year), Number(month), Number(day)] as const;
  // Worked out without a time zone, so that no birthday moves.
  const date = new Date(Date.UTC(parts[0], parts[1] - 1, parts[2]));
  const exists = date.getUTCMonth() === parts[1] - 1 && date.getUTCDate() === parts[2];
  return year && exists ? date.toISOString().slice(0, 10) : null;
}

/** A bare day is the phone's own, not that of Greenwich: an age would be wrong on the birthday. */
export const dateStringToDateObject = (text: string): Date =>
  new Date(/^\d{4}-\d\d-\d\d$/.test(text) ? `${text}T00:00` : text);

/** Full years from the date to today. */
export function getAgeFromDate(date: Date): number {
  const today = new Date();
  const months = today.getMonth() - date.getMonth();
  const hadBirthday = months > 0 || (months === 0 && today.getDate() >= date.getDate());
  return today.getFullYear() - date.getFullYear() - (hadBirthday ? 0 : 1);
}

export const isNewUser = ({ dateCreated }: { dateCreated?: number | '' }): boolean =>
  Boolean(dateCreated) && Date.now() - Number(dateCreated) < 86_400_000;
