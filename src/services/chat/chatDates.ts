import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';
import { mentionDate } from '@/store/user/mentionDate';

dayjs.extend(calendar);

/** When something happened, as lists of conversations and notifications show it. */
export const listDate = mentionDate;

/** The day of a message, as it stands between the messages of a chat. */
export const chatDate = (date: number | string): string =>
  dayjs(date).calendar(null, {
    sameDay: '[Today]',
    lastDay: '[Yesterday]',
    lastWeek: 'dddd',
    nextDay: '[Tomorrow]',
    nextWeek: 'dddd',
    sameElse: 'MMM D, YYYY',
  });
