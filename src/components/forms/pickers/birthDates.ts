import dayjs from 'dayjs';
import { constants } from '@/resources/constants';

const today = dayjs();

/** The birth dates to choose from. */
export const earliest = today.subtract(constants.MAXIMUM_USER_AGE - 1, 'year').toDate();
export const latest = today.subtract(constants.MINIMUM_USER_AGE, 'year').toDate();

export type BirthDatePickerProps = {
  /** Such as "1980-07-04"; empty until it is known. */
  birthDate?: string | null;
  onDateChange: (date: Date) => void;
  /** What is wrong with it. */
  error?: string;
  testID?: string;
};

/** The English name of the month, the day and the year. */
export type DateParts = [month: string, day: number, year: number];

export const partsOf = (date: Date): DateParts => [
  dayjs(date).format('MMMM'),
  date.getDate(),
  date.getFullYear(),
];

/** "1980-07-04" */
export const asText = (date: Date): string => dayjs(date).format('YYYY-MM-DD');

const months = Array.from({ length: 12 }, (_, month) =>
  dayjs(new Date(2000, month)).format('MMMM'),
);

/** The same from its parts, so that no time zone moves the day. */
export const dateOf = ([month, day, year]: DateParts): string =>
  asText(new Date(year, months.indexOf(month), day));

/** Where a wheel stands: on the birth date, else a year before the latest one. */
export function wheelDate(birthDate?: string | null): Date {
  const date = dayjs(birthDate || null);
  return date.isValid() ? date.toDate() : dayjs(latest).subtract(1, 'year').toDate();
}
