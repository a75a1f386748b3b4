import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { images } from '@/resources/images';
import { AvatarImage } from './AvatarImage';
import { MemberRoleBadge } from './MemberRoleBadge';

const picture = () => screen.UNSAFE_getByType(Image);
const badgeImageUrl = 'https://pictures.test/guide.png';

test.each([
  ['no role', undefined, false, null],
  ['a role without a badge', { title: 'Guide' }, false, null],
  [
    'the title of the role',
    { showBadge: true, title: 'Night owl', code: 'admin' },
    false,
    'Night owl',
  ],
  ['else the label of its code', { showBadge: true, code: 'ambassador' }, false, 'Ambassador'],
  [
    'a picture only if asked for',
    { showBadge: true, title: 'Guide', badgeImageUrl },
    false,
    'Guide',
  ],
  [
    'the picture in place of the title',
    { showBadge: true, title: 'Guide', badgeImageUrl },
    true,
    'picture',
  ],
  ['the picture without any title', { showBadge: true, badgeImageUrl }, true, 'picture'],
  ['neither title nor code', { showBadge: true }, false, null],
] as const)('the badge shows %s', (_case, role, useImage, shown) => {
  render(<MemberRoleBadge role={role} useImage={useImage} />);
  if (shown === 'picture') expect(picture().props.source).toEqual({ uri: badgeImageUrl });
  else if (shown) expect(screen.getByText(shown)).toBeOnTheScreen();
  else expect(screen.toJSON()).toBeNull();
});

test.each(['', undefined, 7])('with %j for an address the drawn avatar stands in', (source) => {
  render(<AvatarImage source={source} />);
  expect(picture().props.source).toBe(images.profile.defaultProfilePic);
});

test('a photo that can’t be loaded gives way to the drawn avatar', () => {
  const address = 'https://pictures.test/ann.png';
  render(<AvatarImage source={address} style={{ width: 68 }} />);
  expect(picture().props.source).toEqual({ uri: address });
  expect(StyleSheet.flatten(picture().props.style)).toMatchObject({ borderRadius: 34 });
  fireEvent(picture(), 'error', { error: '404' });
  expect(picture().props.source).toBe(images.profile.defaultProfilePic);
});
