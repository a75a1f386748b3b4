import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { constants } from '@/resources/constants';

dayjs.extend(calendar);
dayjs.extend(localizedFormat);

const dayFormats = {
  lastDay: '[Yesterday]',
  lastWeek: 'dddd',
  nextDay: '[Tomorrow]',
  nextWeek: 'dddd',
};

/** Formats a date for lists of conversations and notifications: as a time for today, otherwise as a day. */
export const formatListDate = (date: number | string): string =>
  dayjs(date).calendar(null, { ...dayFormats, sameDay: 'LT', sameElse: 'L' });

/** Formats the date that separates the messages of different days in a chat. */
export const formatChatDate = (date: number | string): string =>
  dayjs(date).calendar(null, { ...dayFormats, sameDay: '[Today]', sameElse: 'MMM D, YYYY' });

/** Formats the time at which a message was sent. */
export const formatTime = (date?: number): string =>
  date ? dayjs(date).format(constants.TIMESTAMP_MOMENT_FORMAT) : '';
