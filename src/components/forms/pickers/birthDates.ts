import dayjs from 'dayjs';
import { constants } from '@/resources/constants';

const today = dayjs();

/** Range of birth dates that can be selected. */
export const earliestBirthDate = today.subtract(constants.MAXIMUM_USER_AGE - 1, 'year').toDate();
export const latestBirthDate = today.subtract(constants.MINIMUM_USER_AGE, 'year').toDate();

export type BirthDatePickerProps = {
  /** In the format "1980-07-04". Empty if unknown. */
  birthDate?: string | null;
  onDateChange: (date: Date) => void;
  /** Error message. */
  error?: string;
  testID?: string;
};

/** Such as ["July", 4, 1980]. */
export type DateParts = [month: string, day: number, year: number];

export const toDateParts = (date: Date): DateParts => [
  dayjs(date).format('MMMM'),
  date.getDate(),
  date.getFullYear(),
];

/** Returns a string such as "1980-07-04". */
export const formatBirthDate = (date: Date): string => dayjs(date).format('YYYY-MM-DD');

const monthNames = Array.from({ length: 12 }, (_, month) =>
  dayjs(new Date(2000, month)).format('MMMM'),
);

/** Converts the parts to a string such as "1980-07-04". Only uses local time, so that no time zone changes the day. */
export const formatDateParts = ([month, day, year]: DateParts): string =>
  formatBirthDate(new Date(year, monthNames.indexOf(month), day));

/**
 * Returns the initial date of a date wheel: the birth date, or else one year before `latestBirthDate`. It's noon, because the wheel
 * keeps the time of day. Before 1970, JavaScript on phones uses today's rules for daylight saving time, but the wheel the ones of
 * that year: midnight would become 11 p.m. of the previous day.
 */
export function getInitialWheelDate(birthDate?: string | null): Date {
  const date = dayjs(birthDate || null);
  const initialDate = date.isValid() ? date : dayjs(latestBirthDate).subtract(1, 'year');
  return initialDate.hour(12).toDate();
}
