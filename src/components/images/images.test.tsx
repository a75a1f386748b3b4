/*
 * Checks which picture or text the image components end up showing. The tests read the props of
 * the expo-image component at the bottom of the tree and fire its load and error events by hand,
 * so nothing is downloaded. The tests of QVCachedImage also cover what is remembered from one
 * render to the next.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { images } from '@/resources/images';
import { clearImageCaches } from '@/platform/Image';
import { AvatarImage } from './AvatarImage';
import { MemberRoleBadge } from './MemberRoleBadge';
import { QVCachedImage } from './QVCachedImage';

/**
 * Looks the image up anew on each call, because a changed key replaces the instance after an
 * error.
 */
const getImage = () => screen.UNSAFE_getByType(Image);
const badgeImageUrl = 'https://pictures.test/guide.png';

/**
 * Gives the image's URL if there is an image, otherwise the text, and undefined if there is
 * neither. One value can thus cover each case of the table.
 */
const getVisibleBadge = () =>
  screen.UNSAFE_queryByType(Image)?.props.source.uri ?? screen.queryByText(/./)?.props.children;

// Columns are the case name, the role, useImage and the expected result of getVisibleBadge.
test.each([
  ['nothing without a role', undefined, false, undefined],
  ['nothing for a role without a badge', { title: 'Guide' }, false, undefined],
  ['the title', { showBadge: true, title: 'Night owl', code: 'admin' }, false, 'Night owl'],
  [
    'the label of the code without a title',
    { showBadge: true, code: 'ambassador' },
    false,
    'Ambassador',
  ],
  [
    'the title without useImage',
    { showBadge: true, title: 'Guide', badgeImageUrl },
    false,
    'Guide',
  ],
  ['the image', { showBadge: true, title: 'Guide', badgeImageUrl }, true, badgeImageUrl],
  ['the image without a title', { showBadge: true, badgeImageUrl }, true, badgeImageUrl],
  ['nothing without title and code', { showBadge: true }, false, undefined],
] as const)('MemberRoleBadge shows %s', (_case, role, useImage, shown) => {
  render(<MemberRoleBadge role={role} useImage={useImage} />);
  expect(getVisibleBadge()).toBe(shown);
});

// The empty string has the right type but is no URL, while 7 has the wrong type.
test.each(['', undefined, 7])(
  'AvatarImage shows the default avatar for the source %j',
  (source) => {
    render(<AvatarImage source={source} />);
    expect(getImage().props.source).toBe(images.profile.defaultProfilePic);
  },
);

test('AvatarImage shows the default avatar if the photo fails to load', () => {
  const url = 'https://pictures.test/ann.png';
  render(<AvatarImage source={url} style={{ width: 68 }} />);
  expect(getImage().props.source).toEqual({ uri: url });
  // Half of the width of 68 that was passed in, not half of the default 40.
  expect(StyleSheet.flatten(getImage().props.style)).toMatchObject({ borderRadius: 34 });
  fireEvent(getImage(), 'error', { error: '404' });
  expect(getImage().props.source).toBe(images.profile.defaultProfilePic);
});

test('QVCachedImage keeps the URL of a loaded photo until it has expired', () => {
  const onError = jest.fn();
  const renderPhoto = (uri: string) =>
    render(<QVCachedImage source={{ uri, cacheKey: 'cake' }} onError={onError} />);
  const getUrl = () => getImage().props.source.uri as string;
  // Both URLs share the cache key 'cake', so they stand for the same photo. The second render
  // mounts a new tree, so getting 'cake?1' there depends on something remembered outside the
  // component.
  renderPhoto('cake?1');
  fireEvent(getImage(), 'load', { source: { width: 4, height: 3 } });
  renderPhoto('cake?2');
  expect(getUrl()).toBe('cake?1');
  // The first error concerns the remembered URL. It leads to the new URL and isn't reported to the
  // caller.
  fireEvent(getImage(), 'error', { error: '403' });
  expect(getUrl()).toBe('cake?2');
  expect(onError).not.toHaveBeenCalled();
  // Now the current URL itself has failed, so the caller hears about it, once.
  fireEvent(getImage(), 'error', { error: '404' });
  expect(onError).toHaveBeenCalledTimes(1);
});

test('QVCachedImage needs no placeholder for an image that was shown before, until the session ends', () => {
  const renderPhoto = () => (
    <QVCachedImage source={{ uri: badgeImageUrl }} placeholder={images.graphics.noConnection} />
  );
  const getPlaceholder = () => {
    render(renderPhoto());
    return getImage().props.placeholder as unknown;
  };
  expect(getPlaceholder()).toBe(images.graphics.noConnection);
  fireEvent(getImage(), 'load', { source: { width: 4, height: 3 } });
  expect(getPlaceholder()).toBeNull();
  // Not awaited, so the placeholder has to be back for the very next render.
  void clearImageCaches();
  expect(getPlaceholder()).toBe(images.graphics.noConnection);
});
