import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { images } from '@/resources/images';
import { forgetPictures } from '@/platform/Image';
import { AvatarImage } from './AvatarImage';
import { MemberRoleBadge } from './MemberRoleBadge';
import { QVCachedImage } from './QVCachedImage';

const picture = () => screen.UNSAFE_getByType(Image);
const badgeImageUrl = 'https://pictures.test/guide.png';

const shownBadge = () =>
  screen.UNSAFE_queryByType(Image)?.props.source.uri ?? screen.queryByText(/./)?.props.children;

test.each([
  ['nothing without a role', undefined, false, undefined],
  ['nothing for a role without a badge', { title: 'Guide' }, false, undefined],
  ['the title', { showBadge: true, title: 'Night owl', code: 'admin' }, false, 'Night owl'],
  ['else the label of the code', { showBadge: true, code: 'ambassador' }, false, 'Ambassador'],
  ['no picture unasked', { showBadge: true, title: 'Guide', badgeImageUrl }, false, 'Guide'],
  ['the picture', { showBadge: true, title: 'Guide', badgeImageUrl }, true, badgeImageUrl],
  ['the picture without a title', { showBadge: true, badgeImageUrl }, true, badgeImageUrl],
  ['nothing without title and code', { showBadge: true }, false, undefined],
] as const)('a badge shows %s', (_case, role, useImage, shown) => {
  render(<MemberRoleBadge role={role} useImage={useImage} />);
  expect(shownBadge()).toBe(shown);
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

test('a photo that was just seen elsewhere needs no stand-in, until the session ends', () => {
  const photo = () => (
    <QVCachedImage source={{ uri: badgeImageUrl }} placeholder={images.graphics.noConnection} />
  );
  const standIn = () => {
    render(photo());
    return picture().props.placeholder as unknown;
  };
  expect(standIn()).toBe(images.graphics.noConnection);
  fireEvent(picture(), 'load', { source: { width: 4, height: 3 } });
  expect(standIn()).toBeNull();
  void forgetPictures();
  expect(standIn()).toBe(images.graphics.noConnection);
});
