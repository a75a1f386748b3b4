import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';

dayjs.extend(calendar);
dayjs.extend(localizedFormat);

/** The time for today, "Yesterday", the weekday within the last week, else the short date. */
export const mentionDate = (date: number | string): string =>
  dayjs(date).calendar(null, {
    sameDay: 'LT',
    lastDay: '[Yesterday]',
    lastWeek: 'dddd',
    nextDay: '[Tomorrow]',
    nextWeek: 'dddd',
    sameElse: 'L',
  });
