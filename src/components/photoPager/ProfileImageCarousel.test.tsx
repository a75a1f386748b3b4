/*
 * Tests paging and dots without real layout. Scroll events with a chosen offset stand for swipes,
 * and the dots are recognised by their style, since they have no role or label. With pages 200
 * wide, the offset divided by 200 gives the page.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet } from 'react-native';
import { ProfileImageCarousel } from './ProfileImageCarousel';

const photo = 'https://pictures.test/ann.png';
const scrollTo = (x: number) =>
  fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), { nativeEvent: { contentOffset: { x } } });
/**
 * Returns the dots' opacities from left to right: 1 for the current page, 0.5 for the others.
 * Changing the size or radius of the dots breaks this search.
 */
const getDotOpacities = () =>
  screen.UNSAFE_root.findAll(({ type, props }) => {
    // Only host elements have a string as `type`. Without that check, the component around each
    // host view would be counted too.
    const { width, borderRadius } = StyleSheet.flatten(props.style) ?? {};
    return typeof type === 'string' && width === 6 && borderRadius === 3;
  }).map(({ props }) => StyleSheet.flatten(props.style).opacity);

test('changes the page when more than half of the next photo is visible', () => {
  const onPageChange = jest.fn();
  const onPress = jest.fn();
  render(
    <ProfileImageCarousel
      images={[photo, photo, photo]}
      imageWidth={200}
      {...{ onPageChange, onPress }}
    />,
  );
  // Divided by 200 these are 0.4, 0.6, 0.9, 1.4 and 2, which round to pages 0, 1, 1, 1 and 2. Only
  // two of them change the page.
  for (const x of [80, 120, 180, 280, 400]) scrollTo(x);
  expect(onPageChange.mock.calls).toEqual([[1], [2]]);
  fireEvent.press(screen.getByRole('button', { name: 'Photo 3 of 3' }));
  expect(onPress).toHaveBeenCalledWith(2);
});

test('an empty entry has a page but no dot', () => {
  const { rerender } = render(
    <ProfileImageCarousel showDots images={[photo, '', photo]} imageWidth={200} />,
  );
  expect(getDotOpacities()).toEqual([1, 0.5]);
  scrollTo(200);
  // Page 1 is the empty entry, so neither dot is the current one.
  expect(getDotOpacities()).toEqual([0.5, 0.5]);
  rerender(<ProfileImageCarousel showDots images={[photo, '']} imageWidth={200} />);
  // One photo is left, which is too few for dots or swiping.
  expect(getDotOpacities()).toEqual([]);
  expect(screen.UNSAFE_getByType(ScrollView).props.scrollEnabled).toBe(false);
});
