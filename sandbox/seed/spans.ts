import type { Minutes, SeedMember } from './types';

export const hours = (count: number): Minutes => count * 60;
export const days = (count: number): Minutes => count * 24 * 60;

/** The birth date as "YYYY-MM-DD" of a member who has `age` on the day `now`. */
export function birthDateOf({ age, birthday }: SeedMember, now: Date): string {
  const hadBirthday = now.toISOString().slice(5, 10) >= birthday;
  return `${now.getUTCFullYear() - age - (hadBirthday ? 0 : 1)}-${birthday}`;
}

/** Year and month (1 to 12) of the diagnosis, or nothing for members without one. */
export function diagnosisOf({ diagnosedMonthsAgo }: SeedMember, now: Date) {
  if (diagnosedMonthsAgo === undefined) return undefined;
  const date = new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - diagnosedMonthsAgo));
  return { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1 };
}
