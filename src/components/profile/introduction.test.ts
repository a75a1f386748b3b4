/*
 * Checks the precedence of relationship labels and the parts of the introduction line, using
 * tables of cases.
 */
import dayjs from 'dayjs';
import { formatAgeAndLocation, getRelationship } from './introduction';

// The first two rows match several conditions at once and so fix the order: unverified beats a
// received request, which beats a sent one.
test.each([
  [{ roleName: 'unverified_user' }, { matchRequestReceived: true }, 'Unverified community member'],
  [{}, { matchRequestReceived: true, matchRequestSent: true }, 'Wants to connect'],
  [{}, { matchRequestSent: true }, 'Invitation sent'],
  [{}, {}, 'Community member'],
  [{}, { isMatch: true }, undefined],
])('relationship label for permissions %j and member %j: %s', (permissions, member, text) => {
  expect(getRelationship({ permissions, ...member })?.text).toBe(text);
});

test.each([
  [45, true, '45 years old | Madison, WI'],
  [45, false, '45 years old'],
  [undefined, true, 'Madison, WI'],
  [0, false, ''],
])('aged %s, with `showLocation` %s: "%s"', (age, showLocation, expected) => {
  // The extra day puts the birthday safely in the past. Age 0 means born yesterday, and is left
  // out.
  const birthDate =
    age === undefined
      ? null
      : dayjs().subtract(age, 'year').subtract(1, 'day').format('YYYY-MM-DD');
  const member = { birthDate, location: 'Madison, WI', settings: { showLocation } };
  expect(formatAgeAndLocation(member)).toBe(expected);
});
