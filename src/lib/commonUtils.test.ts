import { getPermissions, renderRoleLabel } from './commonUtils';

test.each([
  ['', null],
  ['vdr-community_guide', 'Guide'],
  ['community_guide', 'Community member'],
  ['expert_private', 'Expert'],
])('the role "%s" is shown as %j', (code, label) => {
  expect(renderRoleLabel(code, 'vdr')).toBe(label);
});

test('an author without permissions of their own has those of the post', () => {
  expect(getPermissions({ data: {} }, { permissions: 'post' })).toBe('post');
  expect(getPermissions({ data: { permissions: 'author' } }, { permissions: 'post' })).toBe(
    'author',
  );
});
