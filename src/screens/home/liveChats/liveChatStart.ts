import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';

dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(advancedFormat);

/** Formats the start of a live chat in the phone's time zone. `date` is in UTC. Tests can pass another time zone. */
export function liveChatStart(date: string, zone?: string) {
  const utcStart = dayjs.utc(date);
  // Converting to a named time zone is slow, so don't do it for the phone's own.
  const start = zone ? utcStart.tz(zone) : utcStart.local();
  return { day: start.format('dddd, MMMM Do'), time: start.format('h:mm A') };
}
