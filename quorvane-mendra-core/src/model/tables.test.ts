import { countries } from './countries';
import { AdminPermissionName, UserPermissionName } from './permissions';
import { getUserRoleTitle } from './roles';

it('has every country once, with its flag', () => {
  expect(countries).toHaveLength(242);
  expect(new Set(countries.map(({ code }) => code)).size).toBe(242);
  expect(countries[0]).toEqual({
    text: 'United States',
    countryDialingCode: 1,
    image: '🇺🇸',
    code: 'US',
  });
  expect(countries.filter((country) => country.countryDialingCode === 44)).toHaveLength(4);
});

it('has every permission', () => {
  expect(Object.keys(UserPermissionName)).toHaveLength(52);
  expect(Object.keys(AdminPermissionName)).toHaveLength(157);
  expect(AdminPermissionName).toMatchObject({
    DELETE_LIVE_DISCUSSIONS: 'DELETE_LIVE_DISCUSSIONS',
    CAN_PIN_POSTS: 'canPinPosts',
  });
  expect(AdminPermissionName).not.toHaveProperty('WRITE_APPS');
});

it.each([
  ['vdr-community_guide', 'Guide'],
  ['community_manager', 'Admin'],
  ['admin', null],
  ['', null],
])('gives the role "%s" the badge title %s', (role, title) => {
  expect(getUserRoleTitle(role)).toBe(title);
});
