export const monthNames = [
  'Jan',
  'Feb',
  'Mar',
  'Apr',
  'May',
  'Jun',
  'Jul',
  'Aug',
  'Sep',
  'Oct',
  'Nov',
  'Dec',
] as const;

export const daysOfWeek = [
  'Sunday',
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
] as const;

/** Upper limits for the wordings of relative times, such as "5 min ago" and "3 days ago". */
export const TimestampThreshold = {
  /** For "Yesterday" and "3 days ago". Older times are shown as a date. */
  YESTERDAY_MAX_DAYS: 10,
  TODAY_MAX_SECONDS: 60,
  TODAY_MAX_MINUTES: 60,
  TODAY_MAX_HOURS: 24,
} as const;
export type TimestampThreshold = (typeof TimestampThreshold)[keyof typeof TimestampThreshold];

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const padZeros = (value: number, length = 2): string => String(value).padStart(length, '0');

export const ensureDate = (date: Date | string): Date =>
  typeof date === 'string' ? new Date(date) : date;

/** Returns the age in whole years. */
export const getAge = (birthDate: Date | string): number => {
  const born = ensureDate(birthDate);
  const today = new Date();
  const years = today.getFullYear() - born.getFullYear();
  const months = today.getMonth() - born.getMonth();
  const hadBirthday = months > 0 || (months === 0 && today.getDate() >= born.getDate());
  return hadBirthday ? years : years - 1;
};

export const getDayOfWeek = (date: Date): string => {
  const index = date.getDay();
  const name = daysOfWeek[index];
  if (!name) throw new Error(`${index} is not a valid day of the week`);
  return name;
};

export const getMonthName = (date: Date): string => {
  const index = date.getMonth();
  const name = monthNames[index];
  if (!name) throw new Error(`${index} is not a valid month of the year`);
  return name;
};

/**
 * Returns the hour on a 12-hour clock with two digits. Between midnight and 1 am, that is "00". Don't correct it to "12":
 * only programs outside of this repository use it, and their texts would change.
 */
export const getAdjustedHour = (date: Date): string => {
  const hours = date.getHours();
  return padZeros(hours > 12 ? hours - 12 : hours);
};

export const getHours = (date: Date): string => padZeros(date.getHours());
export const getMinutes = (date: Date): string => padZeros(date.getMinutes());
export const getSeconds = (date: Date): string => padZeros(date.getSeconds());
export const getMilliSeconds = (date: Date): string => padZeros(date.getMilliseconds(), 3);
export const getDateOfMonth = (date: Date): string => padZeros(date.getDate());
export const getOneBasedTwoDigitMonth = (date: Date): string => padZeros(date.getMonth() + 1);

export const getAmOrPm = (date: Date): 'AM' | 'PM' => (date.getHours() >= 12 ? 'PM' : 'AM');

/** "Sunday, Mar 05 2023 04:07 PM" */
export const dateToUiString = (value?: Date | string | null): string => {
  if (!value) return '';
  const date = ensureDate(value);
  const day = `${getDayOfWeek(date)}, ${getMonthName(date)} ${getDateOfMonth(date)}`;
  const time = `${getAdjustedHour(date)}:${getMinutes(date)} ${getAmOrPm(date)}`;
  return `${day} ${date.getFullYear()} ${time}`;
};

/** "2023-03-05T16:07:09.045" in local time, the format of `<input type="datetime-local">`. */
export const dateToDateTimeLocalFriendlyString = (value: Date | string): string => {
  const date = ensureDate(value);
  const day = `${date.getFullYear()}-${getOneBasedTwoDigitMonth(date)}-${getDateOfMonth(date)}`;
  const time = `${getHours(date)}:${getMinutes(date)}:${getSeconds(date)}`;
  return `${day}T${time}.${getMilliSeconds(date)}`;
};

export const isDateNewerThan = (date: Date | string, milliseconds: number): boolean =>
  ensureDate(date).getTime() > Date.now() - milliseconds;

/** Formats how long ago a time was. Returns "" for a day or more. */
export const determineTodaysTimestamp = (date?: Date | null): string => {
  if (!date) return '';
  const elapsed = Date.now() - date.getTime();
  if (elapsed < TimestampThreshold.TODAY_MAX_SECONDS * SECOND) return 'A few seconds ago';
  if (elapsed < TimestampThreshold.TODAY_MAX_MINUTES * MINUTE) {
    return `${Math.floor(elapsed / MINUTE)} min ago`;
  }
  if (elapsed < TimestampThreshold.TODAY_MAX_HOURS * HOUR) {
    const hours = Math.floor(elapsed / HOUR);
    return `${hours} ${hours === 1 ? 'hour' : 'hours'} ago`;
  }
  return '';
};

/**
 * Returns a consecutive number for a date's local calendar day. Calculated in UTC, because local days can have 23 or 25
 * hours when daylight saving time starts or ends.
 */
const getDayNumber = (date: Date): number =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;

/** Formats a time for display in a feed, relative to today. Strings without a time zone are UTC. */
export const getUIDateFromStream = (time: Date | string): string => {
  const date = typeof time === 'string' ? new Date(/z$/i.test(time) ? time : `${time}Z`) : time;
  const now = new Date();
  const daysAgo = getDayNumber(now) - getDayNumber(date);

  // A date in the future only means that this device's clock is slow.
  if (daysAgo <= 0) return determineTodaysTimestamp(date);
  if (daysAgo === 1) return 'Yesterday';
  if (daysAgo <= TimestampThreshold.YESTERDAY_MAX_DAYS) return `${daysAgo} days ago`;

  const day = `${getMonthName(date)} ${date.getDate()}`;
  if (date.getFullYear() === now.getFullYear()) return day;
  const hour = date.getHours() % 12 || 12;
  return `${day} ${date.getFullYear()}, ${hour}:${getMinutes(date)} ${getAmOrPm(date)}`;
};

/** "1980-3-5", without leading zeros. */
export const getDateStringFromDate = (date: Date): string =>
  `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}`;

/** Returns the start of the next given weekday (0 is Sunday). If `date` is that weekday, this is a week later. */
export const getNextDayOfWeek = (date: Date, dayOfWeek: number): Date => {
  const daysAhead = ((7 + dayOfWeek - date.getDay() - 1) % 7) + 1;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysAhead);
};

/** Parses "20230305", or "2023/3/5" with the separator "/", as a local date. */
export const getDateObjectFromStringDate = (text: string, separator?: string | null): Date => {
  const parts = separator
    ? text.split(separator)
    : [text.slice(0, 4), text.slice(4, 6), text.slice(6, 8)];
  const [year = NaN, month = NaN, day = NaN] = parts.map((part) => parseInt(part, 10));
  return new Date(year, month - 1, day);
};

export const hoursMinutesSecondsToTotalSeconds = (time: {
  hours: number;
  minutes: number;
  seconds: number;
}): number => time.hours * 3600 + time.minutes * 60 + time.seconds;
