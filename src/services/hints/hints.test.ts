/*
 * Checks that two marks written at once under one key both survive, and that a member without a
 * mark counts as unseen.
 */
import { checkHintsSeen, setHintsSeen } from './hints';

test('keeps every hint that is marked at the same time', async () => {
  await Promise.all([
    setHintsSeen('HINTS_GROUP_MENTIONS', 'a'),
    setHintsSeen('HINTS_GROUP_MENTIONS', 'b'),
  ]);
  expect(await checkHintsSeen('HINTS_GROUP_MENTIONS', 'a')).toBe(true);
  expect(await checkHintsSeen('HINTS_GROUP_MENTIONS', 'b')).toBe(true);
  expect(await checkHintsSeen('HINTS_GROUP_MENTIONS', 'c')).toBe(false);
});
