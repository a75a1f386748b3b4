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
