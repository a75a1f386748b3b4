/*
 * Pins the wording of relative times, the age and weekday arithmetic, and the parsing and
 * formatting of dates. Tests that depend on the present freeze the clock first, and it is released
 * after each test.
 */
import {
  dateToDateTimeLocalFriendlyString,
  dateToUiString,
  getAge,
  getDateObjectFromStringDate,
  getNextDayOfWeek,
  getUIDateFromStream,
} from './dateUtils';

const SECOND = 1000;
const MINUTE = 60 * SECOND;

afterEach(() => jest.useRealTimers());

const setNow = (now: Date) => jest.useFakeTimers({ now });

it.each([
  [-5 * SECOND, 'A few seconds ago'],
  [59 * SECOND, 'A few seconds ago'],
  [MINUTE, '1 min ago'],
  [60 * MINUTE - SECOND, '59 min ago'],
  [60 * MINUTE, '1 hour ago'],
  [120 * MINUTE, '2 hours ago'],
])('formats a time %i ms ago as "%s"', (elapsed, text) => {
  // Noon keeps even the time two hours earlier on the same calendar day. Shortly after midnight,
  // that row would give "Yesterday" instead.
  setNow(new Date(2023, 5, 15, 12));
  expect(getUIDateFromStream(new Date(Date.now() - elapsed))).toBe(text);
});

// Midnights crossed count, not hours elapsed: the first pair is two minutes apart but gives
// "Yesterday", and the second is 9 days and 1 hour apart but gives "10 days ago".
it.each([
  ['minutes after midnight', '2023-06-15T00:01', '2023-06-14T23:59', 'Yesterday'],
  ['ten days later', '2023-06-15T00:00', '2023-06-05T23:00', '10 days ago'],
  ['eleven days later', '2023-06-15T00:00', '2023-06-04T00:00', 'Jun 4'],
  ['across new year', '2023-01-03T00:00', '2022-12-30T00:00', '4 days ago'],
  ['in another year', '2023-06-15T00:00', '2022-12-24T15:05', 'Dec 24 2022, 3:05 PM'],
  ['with a slow clock', '2023-06-15T23:59', '2023-06-16T00:01', 'A few seconds ago'],
])('counts calendar days: %s', (_, now, then, text) => {
  setNow(new Date(now));
  expect(getUIDateFromStream(new Date(then))).toBe(text);
});

it('parses a time without a time zone as UTC', () => {
  // The clock is set in UTC, 18 seconds after the parsed time, so the result doesn't depend on the
  // time zone of the machine.
  jest.useFakeTimers({ now: Date.UTC(2023, 2, 5, 16, 7, 30) });
  expect(getUIDateFromStream('2023-03-05T16:07:12')).toBe('A few seconds ago');
  expect(getUIDateFromStream('2023-03-05T16:07:12Z')).toBe('A few seconds ago');
});

it('getAge counts completed years', () => {
  setNow(new Date(2023, 2, 1));
  expect(getAge(new Date(1980, 2, 1))).toBe(43);
  // The birthday is one day ahead, so the difference of 43 years is reduced by one.
  expect(getAge(new Date(1980, 2, 2))).toBe(42);
  expect(getAge(new Date(1980, 1, 29))).toBe(43);
});

it('formats dates and times', () => {
  expect(dateToUiString(new Date(2023, 2, 5, 16, 7))).toBe('Sunday, Mar 05 2023 04:07 PM');
  expect(dateToUiString(new Date(2023, 2, 5, 0, 30))).toMatch(/00:30 AM$/);
  // Noon stays 12, because 12 is subtracted from later hours only.
  expect(dateToUiString(new Date(2023, 2, 5, 12, 30))).toMatch(/12:30 PM$/);
  expect(dateToDateTimeLocalFriendlyString(new Date(2023, 2, 5, 9, 4, 3, 7))).toBe(
    '2023-03-05T09:04:03.007',
  );
});

it('getNextDayOfWeek never returns the same day', () => {
  const wednesday = new Date(2023, 4, 31, 15);
  // Same weekday: (7 + 3 - 3 - 1) % 7 + 1 = 7 days ahead. For Thursday below, 7 % 7 + 1 = 1 day,
  // which rolls over into June.
  expect(getNextDayOfWeek(wednesday, 3)).toEqual(new Date(2023, 5, 7));
  expect(getNextDayOfWeek(wednesday, 4)).toEqual(new Date(2023, 5, 1));
});

it('parses compact dates', () => {
  expect(getDateObjectFromStringDate('20230305')).toEqual(new Date(2023, 2, 5));
  expect(getDateObjectFromStringDate('2023/3/5', '/')).toEqual(new Date(2023, 2, 5));
});
