import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';

dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(advancedFormat);

/** Day and time of a start, which is told in UTC, as the clock of the phone shows them. */
export function liveChatStart(date: string, zone?: string) {
  const utcStart = dayjs.utc(date);
  // Looking a zone up takes long. The phone's own is at hand.
  const start = zone ? utcStart.tz(zone) : utcStart.local();
  return { day: start.format('dddd, MMMM Do'), time: start.format('h:mm A') };
}
