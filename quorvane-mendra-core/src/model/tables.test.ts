/*
 * Checks the constant tables of countries and permissions, and the lookup of badge titles, against
 * literal values, so that an accidental edit of a table fails here.
 */
import { countries } from './countries';
import { AdminPermissionName, UserPermissionName } from './permissions';
import { getUserRoleTitle } from './roles';

it('lists each country once, with its flag and dialing code', () => {
  // Entries with the same code collapse into one key, so a duplicate makes the object smaller than
  // the list and fails the length check.
  const codes = Object.fromEntries(
    countries.map(({ code, countryDialingCode }) => [code, countryDialingCode]),
  );
  expect(Object.keys(codes)).toHaveLength(countries.length);
  expect(codes).toMatchObject({ US: 1, CA: 1, GB: 44, DE: 49, FR: 33, IN: 91, AU: 61, BR: 55 });
  expect(countries[0]).toEqual({
    text: 'United States',
    countryDialingCode: 1,
    image: '🇺🇸',
    code: 'US',
  });
  expect(countries.filter((country) => country.countryDialingCode === 44)).toHaveLength(4);
});

it('names permissions like the back end', () => {
  expect(UserPermissionName).toMatchObject({
    canBeBlocked: 'canBeBlocked',
    canOthersViewProfile: 'canOthersViewProfile',
    canPinLiveChats: 'canPinLiveChats',
    canPostInChatGroups: 'canPostInChatGroups',
  });
  // `CAN_PIN_POSTS` shows that a key and its value may differ here, so the values need checking
  // too.
  expect(AdminPermissionName).toMatchObject({
    DELETE_LIVE_DISCUSSIONS: 'DELETE_LIVE_DISCUSSIONS',
    CAN_PIN_POSTS: 'canPinPosts',
  });
  expect(AdminPermissionName).not.toHaveProperty('WRITE_APPS');
});

// Covers each way through the lookup: a guide code with an app prefix, an exact entry, a role
// without a title, and an empty code.
it.each([
  ['vdr-community_guide', 'Guide'],
  ['community_manager', 'Admin'],
  ['admin', null],
  ['', null],
])('role "%s" has the badge title %s', (role, title) => {
  expect(getUserRoleTitle(role)).toBe(title);
});
