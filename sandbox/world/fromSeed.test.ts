/*
 * Checks on which weekday a live chat starts, and that the start is on the right side of now. The
 * clock is set to noon, so 15 minutes earlier is still the same day.
 */
import { getLiveChatStart } from './fromSeed';

/**
 * Minutes in a day, as `startsIn` is in minutes.
 */
const days = 24 * 60;

test.each([
  ['Mon', -15, 'Mon'],
  ['Thu', -15, 'Thu'],
  ['Fri', -15, 'Thu'],
  ['Sun', -15, 'Thu'],
  ['Mon', 2 * days, 'Wed'],
  ['Wed', 2 * days, 'Mon'],
  ['Sat', 1 * days, 'Tue'],
])('on a %s, schedules a live chat that starts in %d minutes for a %s', (today, startsIn, day) => {
  const names = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
  const now = new Date(2027, 0, 3 + names.indexOf(today), 12); // the 3rd is a Sunday
  const start = getLiveChatStart(startsIn, now);
  expect(names[start.getDay()]).toBe(day);
  expect(start < now).toBe(startsIn < 0);
});
