import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { images } from '@/resources/images';
import { sharedImages } from './sharedImages';

test('what the back end knows by name is the right picture', () => {
  expect(images.avatars).toEqual([1, 2, 3, 4, 5, 6].map((one) => `/resources/avatar${one}.png`));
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
  expect(sharedImages.reactions).not.toHaveProperty('loveBadge');
});

test('a picture of the edition takes one place, not every place that shows the same file', () => {
  expect(images.icons.downArrow).not.toEqual(sharedImages.icons.downArrow);
  expect(images.icons.chevronDown).toEqual(sharedImages.icons.downArrow);
  expect(images.discover.icons).toEqual(sharedImages.discover.icons);
  expect(images.roleBadges.expert_public).toEqual(sharedImages.roleBadges.expert_public);
});

test('every icon has a colour of its own, since Android doesn’t tint what says "currentColor"', () => {
  const drawings = readdirSync('assets', { recursive: true, encoding: 'utf8' }).filter((name) =>
    name.endsWith('.svg'),
  );
  const text = (name: string) => readFileSync(join('assets', name), 'utf8');
  expect(drawings.length).toBeGreaterThan(100);
  expect(drawings.filter((name) => text(name).includes('currentColor'))).toEqual([]);
});
