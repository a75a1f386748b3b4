import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';

dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(advancedFormat);

/** Day and time of a start, which is told in UTC, as the clock of the phone shows them. */
export function liveChatStart(date: string, zone = dayjs.tz.guess()) {
  const start = dayjs.utc(date).tz(zone);
  return { day: start.format('dddd, MMMM Do'), time: start.format('h:mm A') };
}
