/*
 * Checks the group rules against one fixed list of groups, by ID and as filtered lists, and then
 * the permission check, which takes a group type instead of a list. No case changes the shared
 * list, so their order doesn't matter.
 */
import {
  activeForums,
  activeForumsForNewPosts,
  checkIfUserCanPostInGroup,
  getGroupFromId,
  hasNewPostRestriction,
  isReadOnly,
} from './groupRules';

/**
 * "tea" occurs twice, and the lookup takes the first match, so its archived entry must not affect
 * the results by ID. "bare" has no flags: it isn't restricted, as only an explicit `false`
 * restricts, but isn't listed for new posts either, as that needs both flags.
 */
const groups = [
  { id: 'tea', state: 'ACTIVE', canUserPost: true, canUserPostNew: true },
  { id: 'news', state: 'READ_ONLY', canUserPost: true, canUserPostNew: false },
  { id: 'old', state: 'ARCHIVED', canUserPost: true, canUserPostNew: true },
  { id: 'bare' },
  { id: 'tea', state: 'ARCHIVED' },
] as const;

test.each([
  ['tea', false, false],
  ['news', true, false],
  ['old', false, true],
  ['bare', false, false],
  ['nowhere', false, false],
  [undefined, false, false],
])('group %s: closed for new posts %p, read only %p', (id, isClosed, isOld) => {
  expect([hasNewPostRestriction(groups, id), isReadOnly(groups, id)]).toEqual([isClosed, isOld]);
});

test('lists the active forums, and those of them that accept new posts', () => {
  const ids = (list: { id: string }[]) => list.map(({ id }) => id);
  expect(ids(activeForums(groups))).toEqual(['tea', 'news', 'bare']);
  expect(ids(activeForumsForNewPosts(groups))).toEqual(['tea']);
  expect(getGroupFromId('tea', groups)).toBe(groups[0]);
  expect(getGroupFromId('tea', null)).toBeUndefined();
});

test.each([
  ['quorvane', {}, false],
  ['quorvane', { canPostInQuorvaneGroups: true }, true],
  ['ambassadors', { canPostInQuorvaneGroups: true }, false],
  ['ambassadors', { canPostInAmbassadorGroups: true }, true],
  ['public', {}, true],
  [undefined, { canPostInPublicGroups: false }, false],
  [undefined, undefined, true],
])(
  'in a group of type %s, a member with the permissions %j may post: %p',
  (type, permissions, expected) => {
    expect(checkIfUserCanPostInGroup(type, permissions)).toBe(expected);
  },
);
