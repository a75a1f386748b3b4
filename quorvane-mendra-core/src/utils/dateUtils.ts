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

/** Up to where a time is told in which words. */
export const TimestampThreshold = {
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

const padded = (value: number, length = 2): string => String(value).padStart(length, '0');

export const ensureDate = (date: Date | string): Date =>
  typeof date === 'string' ? new Date(date) : date;

/** Whole years of age today. */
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

/** The hour on a 12-hour dial, "00" after midnight and "12" after noon. */
export const getAdjustedHour = (date: Date): string => {
  const hours = date.getHours();
  return padded(hours > 12 ? hours - 12 : hours);
};

export const getHours = (date: Date): string => padded(date.getHours());
export const getMinutes = (date: Date): string => padded(date.getMinutes());
export const getSeconds = (date: Date): string => padded(date.getSeconds());
export const getMilliSeconds = (date: Date): string => padded(date.getMilliseconds(), 3);
export const getDateOfMonth = (date: Date): string => padded(date.getDate());
export const getOneBasedTwoDigitMonth = (date: Date): string => padded(date.getMonth() + 1);

export const getAmOrPm = (date: Date): 'AM' | 'PM' => (date.getHours() >= 12 ? 'PM' : 'AM');

/** "Sunday, Mar 05 2023 04:07 PM" */
export const dateToUiString = (value?: Date | string | null): string => {
  if (!value) return '';
  const date = ensureDate(value);
  const day = `${getDayOfWeek(date)}, ${getMonthName(date)} ${getDateOfMonth(date)}`;
  const time = `${getAdjustedHour(date)}:${getMinutes(date)} ${getAmOrPm(date)}`;
  return `${day} ${date.getFullYear()} ${time}`;
};

/** "2023-03-05T16:07:09.045" in local time, as a date-time field of a web page takes it. */
export const dateToDateTimeLocalFriendlyString = (value: Date | string): string => {
  const date = ensureDate(value);
  const day = `${date.getFullYear()}-${getOneBasedTwoDigitMonth(date)}-${getDateOfMonth(date)}`;
  const time = `${getHours(date)}:${getMinutes(date)}:${getSeconds(date)}`;
  return `${day}T${time}.${getMilliSeconds(date)}`;
};

export const isDateNewerThan = (date: Date | string, milliseconds: number): boolean =>
  ensureDate(date).getTime() > Date.now() - milliseconds;

/** How long ago a time of today was. */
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

// Local midnights lie 23 or 25 hours apart where the clock changes; those of UTC never do.
const calendarDay = (date: Date): number =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;

/** When something in a feed happened, told from today. A text without a time zone is UTC. */
export const getUIDateFromStream = (time: Date | string): string => {
  const date = typeof time === 'string' ? new Date(/z$/i.test(time) ? time : `${time}Z`) : time;
  const now = new Date();
  const daysAgo = calendarDay(now) - calendarDay(date);

  // A day that has not come yet only means that this device's clock is slow.
  if (daysAgo <= 0) return determineTodaysTimestamp(date);
  if (daysAgo === 1) return 'Yesterday';
  if (daysAgo <= TimestampThreshold.YESTERDAY_MAX_DAYS) return `${daysAgo} days ago`;

  const day = `${getMonthName(date)} ${date.getDate()}`;
  if (date.getFullYear() === now.getFullYear()) return day;
  const hour = date.getHours() % 12 || 12;
  return `${day} ${date.getFullYear()}, ${hour}:${getMinutes(date)} ${getAmOrPm(date)}`;
};

/** "1980-3-5": without leading zeros. */
export const getDateStringFromDate = (date: Date): string =>
  `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}`;

/** The start of the first such weekday after a date: the same weekday is a week away. */
export const getNextDayOfWeek = (date: Date, dayOfWeek: number): Date => {
  const daysAhead = ((7 + dayOfWeek - date.getDay() - 1) % 7) + 1;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysAhead);
};

/** Reads "20230305", or "2023/3/5" with its separator, as a local day. */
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
