/*
 * Checks the member-count line around its minimum and its rounding limit, and the split of one
 * list into options and disclaimer.
 */
import { getMemberCountText, splitDiseaseTypes } from './diseaseTypeOptions';

// 999 is below the minimum and gives a blank. 1499 rounds to 1k and 1500 to 2k.
test.each([
  ['vdr-0', 'Stage 0 (DCIS)', 999, ' '],
  ['vdr-0', 'Stage 0 (DCIS)', 1000, '1k members have DCIS'],
  ['vdr-i', 'Stage I', 1499, '1k members have Stage I'],
  ['vdr-i', 'Stage I', 1500, '2k members have Stage I'],
  ['vdr-unstaged', 'Unstaged (not staged yet)', 1500, '2k members are not staged yet'],
  ['vdr-not-sure', 'I’m not sure', 9000, ' '],
  ['vdr-i', 'Stage I', undefined, ' '],
])('%s, "%s", with %s members: "%s"', (code, text, numberOfUsers, line) => {
  expect(getMemberCountText({ code, text, numberOfUsers })).toBe(line);
});

test('uses the last note of the list as the disclaimer', () => {
  const stage = { code: 'vdr-i', text: 'Stage I' };
  const notes = ['diseaseTypeNote', 'mstypeNote'].map((code) => ({ code, text: code }));
  expect(splitDiseaseTypes([...notes, stage])).toEqual({
    options: [stage],
    disclaimer: 'mstypeNote',
  });
  // Without a note in the list, the disclaimer is an empty string, not undefined.
  expect(splitDiseaseTypes([stage]).disclaimer).toBe('');
});
