/*
 * Checks the labels of badges and the order in which permissions are looked up.
 */
import { getPermissions, renderRoleLabel } from './commonUtils';

// The guide's code only counts with the app's prefix; without it, the default label applies.
test.each([
  ['', null],
  ['vdr-community_guide', 'Guide'],
  ['community_guide', 'Community member'],
  ['expert_private', 'Expert'],
])('labels the role "%s" as %j', (code, label) => {
  expect(renderRoleLabel(code, 'vdr')).toBe(label);
});

test('uses the permissions stored in the post if the author has none', () => {
  expect(getPermissions({ data: {} }, { permissions: 'post' })).toBe('post');
  expect(getPermissions({ data: { permissions: 'author' } }, { permissions: 'post' })).toBe(
    'author',
  );
});
