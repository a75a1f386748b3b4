/*
 * Tests how photos are kept in memory and on the device. The session's end is mocked, so that a
 * test can empty the memory by itself and see what the device alone gives back. Writes run in the
 * background, so tests let them finish before they look at the storage.
 */
import { Image } from 'react-native';
import { deviceStore, forgetMember } from '@/platform/stores/deviceStore';
import * as photos from './keptPhotos';

// Jest moves this call above the imports, so the array must be created inside the factory.
jest.mock('@/services/session/logOut', () => {
  const ends: (() => void)[] = [];
  return { ends, onSessionEnd: (end: () => void) => void ends.push(end) };
});
const { ends } = jest.requireMock<{ ends: (() => void)[] }>('@/services/session/logOut');

const photoOf = (name: string) => ({ uri: `data:image/jpeg;base64,${name}`, name });
const settled = () => jest.advanceTimersByTimeAsync(10);
/** As a reload leaves it: the device alone remembers. */
const afterReload = async (id: string) => {
  for (const end of ends) end();
  return (await photos.getKeptPhoto(id))?.name;
};

beforeEach(async () => {
  jest.useFakeTimers();
  await deviceStore.clear();
});
afterEach(() => jest.useRealTimers());

test('a photo is there after a reload, until it is dropped or its member leaves', async () => {
  photos.keepPhoto('tea', photoOf('cup'));
  photos.keepPhoto('soup', photoOf('bowl'));
  await settled();
  expect(await afterReload('tea')).toBe('cup');
  photos.dropPhoto('tea');
  await settled();
  expect(await afterReload('tea')).toBeUndefined();
  expect(await afterReload('soup')).toBe('bowl');
  await forgetMember();
  expect(await afterReload('soup')).toBeUndefined();
});

// `write` still waits for `makeRoom` when the photo is dropped, and then finds that `known` no
// longer holds it.
test('one that is dropped at once isn’t written after all', async () => {
  photos.keepPhoto('tea', photoOf('cup'));
  photos.dropPhoto('tea');
  await settled();
  expect(await deviceStore.getAllKeys()).toEqual([]);
});

test.each([true, false])('a phone’s photo is there if its file is: %s', async (isThere) => {
  const photo = { uri: 'file:///cache/cup.jpg', name: 'cup' };
  const getSize = jest.spyOn(Image, 'getSize');
  getSize.mockImplementation((_uri: string, tell?: unknown, fail?: unknown) =>
    ((isThere ? tell : fail) as () => void)(),
  );
  photos.keepPhoto('tea', photo);
  await settled();
  expect(await afterReload('tea')).toBe(isThere ? 'cup' : undefined);
});

test('the newest leave the session its room', async () => {
  for (const id of ['a', 'b', 'c', 'd', 'e', 'f']) {
    photos.keepPhoto(id, photoOf(id));
    // Also moves the fake clock on by 10 ms, so each photo gets a later `at` and the oldest is
    // clear.
    await settled();
  }
  // With room for four, writing `e` removes `a` and writing `f` removes `b`, so `a` can only come
  // from memory here.
  expect(await photos.getKeptPhoto('a')).toEqual(photoOf('a'));
  expect([...(await deviceStore.getAllKeys())].sort()).toEqual(
    ['c', 'd', 'e', 'f'].map((id) => `photo.${id}`),
  );
});
