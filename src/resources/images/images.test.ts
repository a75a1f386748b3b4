import { images } from '@/resources/images';
import { sharedImages } from './sharedImages';

const isPicture = (entry: object) => 'testUri' in entry;
const pictureCount = (table: object): number =>
  Object.values(table)
    .filter((entry) => typeof entry === 'object' && !Array.isArray(entry))
    .reduce((count, entry) => count + (isPicture(entry) ? 1 : pictureCount(entry)), 0);

test('holds every picture, with and without the edition', () => {
  expect(pictureCount(images)).toBeGreaterThanOrEqual(154);
  expect(images.avatars).toHaveLength(6);
  expect(images.avatars.at(-1)).toBe('/resources/avatar6.png');

  expect(pictureCount(sharedImages)).toBeGreaterThanOrEqual(128);
  expect(sharedImages.avatars).toHaveLength(9);
  expect(sharedImages.reactions).not.toHaveProperty('loveBadge');
});

test('a picture of the edition takes one place, not every place that shows the same file', () => {
  expect(images.icons.downArrow).not.toEqual(sharedImages.icons.downArrow);
  expect(images.icons.chevronDown).toEqual(sharedImages.icons.downArrow);
  expect(images.discover.icons).toEqual(sharedImages.discover.icons);
  expect(images.roleBadges.expert_public).toEqual(sharedImages.roleBadges.expert_public);
});
