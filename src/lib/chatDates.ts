import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { constants } from '@/resources/constants';

dayjs.extend(calendar);
dayjs.extend(localizedFormat);

const days = {
  lastDay: '[Yesterday]',
  lastWeek: 'dddd',
  nextDay: '[Tomorrow]',
  nextWeek: 'dddd',
};

/** When something happened, as lists of conversations and notifications show it: for today the time. */
export const listDate = (date: number | string): string =>
  dayjs(date).calendar(null, { ...days, sameDay: 'LT', sameElse: 'L' });

/** The day of a message, as it stands between the messages of a chat. */
export const chatDate = (date: number | string): string =>
  dayjs(date).calendar(null, { ...days, sameDay: '[Today]', sameElse: 'MMM D, YYYY' });

/** When on its day a message was sent. */
export const clockTime = (date?: number): string =>
  date ? dayjs(date).format(constants.TIMESTAMP_MOMENT_FORMAT) : '';
