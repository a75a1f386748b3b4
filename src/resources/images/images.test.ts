/*
 * Checks the merged image tree against the shared one, then scans the SVG files on disk. Comparing
 * both trees shows that the edition's overrides took effect and that merging left the shared
 * images untouched.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { images } from '@/resources/images';
import { sharedImages } from './sharedImages';

test('maps the names that the back end uses to the right images', () => {
  expect(images.avatars).toEqual(
    [1, 2, 3, 4, 5, 6].map((number) => `/resources/avatar${number}.png`),
  );
  // The shared list still has nine entries while the merged one has six: `mergeDeep` replaces
  // lists whole instead of index by index.
  expect(sharedImages.avatars).toHaveLength(9);
  const file = (name: string) => ({ testUri: expect.stringMatching(`/${name}.svg$`) });
  expect(images.roleBadges).toMatchObject({
    community_guide: file('guide'),
    community_influencer: file('influencer'),
    community_manager: file('manager'),
    expert_public: file('expert'),
  });
  expect(images.reactions).toMatchObject({
    loveBadge: file('love'),
    smileBadge: file('smile'),
    strongBadge: file('strong'),
  });
  // Would fail if the merge wrote into `sharedImages` instead of a copy.
  expect(sharedImages.reactions).not.toHaveProperty('loveBadge');
});

test("this edition's images only replace the image of the same name, not others with the same file", () => {
  expect(images.icons.downArrow).not.toEqual(sharedImages.icons.downArrow);
  // Both names share one file, so overriding `downArrow` must not change `chevronDown`.
  expect(images.icons.chevronDown).toEqual(sharedImages.icons.downArrow);
  expect(images.discover.icons).toEqual(sharedImages.discover.icons);
  expect(images.roleBadges.expert_public).toEqual(sharedImages.roleBadges.expert_public);
});

const svgFiles = readdirSync('assets', { recursive: true, encoding: 'utf8' }).filter((name) =>
  name.endsWith('.svg'),
);

// The lookbehind lets `fill-opacity` pass, which `\b` alone would match after the hyphen.
test.each([
  ['"currentColor", because Android cannot tint it', /currentColor/],
  ['`opacity`, because iOS 16 and 17 crash if a path with it has no fill', /(?<!-)\bopacity\b/],
])('no image uses %s', (_, pattern) => {
  const readAsset = (name: string) => readFileSync(join('assets', name), 'utf8');
  // Without this, an empty file list would pass.
  expect(svgFiles.length).toBeGreaterThan(100);
  expect(svgFiles.filter((name) => pattern.test(readAsset(name)))).toEqual([]);
});
