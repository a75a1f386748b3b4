/*
 * Checks the precedence: a non-empty `from` wins, then the first previous screen with a known
 * source, and 'Unknown' if there is none.
 */
import { getProfileViewedSource } from './getProfileViewedSource';

test.each([
  ['Email Digest', ['COMPONENT_FEED'], 'Email Digest'],
  ['', ['COMPONENT_REACTIONS_LIST', 'COMPONENT_GROUP_CHAT', 'COMPONENT_FEED'], 'Groups'],
  [null, ['COMPONENT_1_ON_1_CHAT'], '1:1 Chat'],
  [undefined, ['COMPONENT_REACTIONS_LIST'], 'Unknown'],
])('from=%j after the screens %j is reported as %s', (from, previousComponents, source) => {
  expect(getProfileViewedSource(from, previousComponents)).toBe(source);
});
