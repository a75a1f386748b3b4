/*
 * Checks the feed helpers by their results: merged styles, the message chosen for a failed
 * request, the notice about new activities and shortened titles. Each table runs through a single
 * test body, so another case needs just another row. The notice is rendered, while the other
 * helpers are called directly.
 */
import { render, screen } from '@testing-library/react-native';
import { StreamApiError } from 'getstream';
import { truncateText } from './cards/truncateText';
import { getErrorMessage } from './errorMessages';
import { NewActivitiesNotification } from './NewActivitiesNotification';
import { buildStylesheet, getStyle } from './styles/buildStylesheet';

test('applies style overrides, except those with nested values', () => {
  const { container } = getStyle('flatFeed');
  // `toBe` compares identity: without overrides, the default object itself is returned, not a
  // copy.
  expect(buildStylesheet('flatFeed')).toBe(getStyle('flatFeed'));
  // `third` is dropped because its transform is an array, while `other` is kept although the
  // defaults have no such part.
  expect(
    buildStylesheet('flatFeed', {
      container: { backgroundColor: '#000' },
      other: { margin: 1 },
      third: { transform: [{ scale: 2 }] },
    }),
  ).toEqual({ container: { ...container, backgroundColor: '#000' }, other: { margin: 1 } });
  expect(buildStylesheet('nothing', { part: { margin: 1 } })).toEqual({ part: { margin: 1 } });
});

const createApiError = (status: number) =>
  new StreamApiError('', { detail: 'Not yours' }, {
    status,
    data: { detail: 'Not yours' },
  } as ConstructorParameters<typeof StreamApiError>[2]);

// Status 302 lies outside 400–599, so the general message wins even though the body has a
// `detail`.
test.each([
  [createApiError(404), 'get-feed', 'Not yours'],
  [
    createApiError(302),
    'get-feed',
    'Something went wrong when loading the feed. Is your internet working?',
  ],
  [
    new Error('Network'),
    'add-reaction',
    'Something went wrong when submitting your comment. Is your internet working?',
  ],
  [
    new Error('Network'),
    'upload-image',
    'Something went wrong when uploading your image. Is your internet working? If it is, the image is probably too big',
  ],
])('error message for %p in %s', (failure, operation, text) => {
  jest.spyOn(console, 'warn').mockImplementation();
  expect(getErrorMessage(failure, operation, { kind: 'comment' })).toBe(text);
});

test.each([
  [[1], [], 'You have 1 new activity'],
  [[1, 2, 3], [4], 'You have 3 new activities'],
  [[], [4], null],
])('notice for %j added and %j deleted activities', (adds, deletes, text) => {
  render(<NewActivitiesNotification adds={adds} deletes={deletes} />);
  // When nothing is rendered, the query gives null and the optional chain undefined, which `??
  // null` turns into the expected null.
  expect(screen.queryByText(/./)?.props.children ?? null).toBe(text);
});

// 61 characters exceed the limit of 60, so 57 remain and three dots fill up the rest. Exactly 60
// stay untouched.
test('shortens long titles to the limit, including the dots', () => {
  expect([
    truncateText('a'.repeat(61), 60),
    truncateText('a'.repeat(60), 60),
    truncateText(undefined, 60),
  ]).toEqual([`${'a'.repeat(57)}...`, 'a'.repeat(60), '']);
});
