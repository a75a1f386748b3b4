/*
 * Tests that photo drafts survive a reload, and disappear once they are deleted or the member's
 * data is removed. A reload is simulated by running the callbacks registered for the end of the
 * session, after which a photo is read again. Photos come as data URIs, except for one test with a
 * file, where the result depends on whether the image can be measured.
 */
import { Image } from 'react-native';
import { deviceStore, removeMemberData } from '@/platform/stores/deviceStore';
import * as photos from './photoDrafts';

jest.mock('@/services/session/logOut', () => {
  const listeners: (() => void)[] = [];
  // Collects the callbacks while the tested module loads. The helper below needs them, since
  // nothing else ends a session here.
  return { ends: listeners, onSessionEnd: (listener: () => void) => void listeners.push(listener) };
});
const { ends: sessionEndListeners } = jest.requireMock<{ ends: (() => void)[] }>(
  '@/services/session/logOut',
);

const createPhoto = (name: string) => ({ uri: `data:image/jpeg;base64,${name}`, name });
/**
 * The tests don't wait for the save itself, so this gives its asynchronous steps time to finish.
 */
const flushWrites = () => jest.advanceTimersByTimeAsync(10);
/** Simulates a reload, after which only the device's storage is left. Returns the photo's name. */
const reloadPhoto = async (id: string) => {
  for (const endSession of sessionEndListeners) endSession();
  return (await photos.getPhotoDraft(id))?.name;
};

beforeEach(async () => {
  jest.useFakeTimers();
  await deviceStore.clear();
});
afterEach(() => jest.useRealTimers());

test('keeps a photo after a reload, until it is dropped or the member signs out', async () => {
  photos.savePhotoDraft('tea', createPhoto('cup'));
  photos.savePhotoDraft('soup', createPhoto('bowl'));
  await flushWrites();
  expect(await reloadPhoto('tea')).toBe('cup');
  photos.deletePhotoDraft('tea');
  await flushWrites();
  expect(await reloadPhoto('tea')).toBeUndefined();
  expect(await reloadPhoto('soup')).toBe('bowl');
  await removeMemberData();
  expect(await reloadPhoto('soup')).toBeUndefined();
});

test('does not save a photo that is dropped immediately', async () => {
  photos.savePhotoDraft('tea', createPhoto('cup'));
  photos.deletePhotoDraft('tea');
  await flushWrites();
  expect(await deviceStore.getAllKeys()).toEqual([]);
});

test.each([true, false])('restores a phone’s photo if its file exists: %s', async (fileExists) => {
  const photo = { uri: 'file:///cache/cup.jpg', name: 'cup' };
  const getSize = jest.spyOn(Image, 'getSize');
  // Calls one of the two callbacks at once, so no real image is loaded.
  getSize.mockImplementation((_uri: string, onSuccess?: unknown, onError?: unknown) =>
    ((fileExists ? onSuccess : onError) as () => void)(),
  );
  photos.savePhotoDraft('tea', photo);
  await flushWrites();
  expect(await reloadPhoto('tea')).toBe(fileExists ? 'cup' : undefined);
});

test('keeps all photos in memory, but only the newest on the device', async () => {
  for (const id of ['a', 'b', 'c', 'd', 'e', 'f']) {
    photos.savePhotoDraft(id, createPhoto(id));
    // Finishes each save before the next and moves the fake clock on, so the order of the six
    // photos is certain.
    await flushWrites();
  }
  photos.savePhotoDraft('f', createPhoto('another')); // replaces a photo, so none has to go
  await flushWrites();
  // No reload is simulated here, and the device no longer has `photo.a`, so this photo comes from
  // memory.
  expect(await photos.getPhotoDraft('a')).toEqual(createPhoto('a'));
  // Six ids were saved and four remain: `a` and `b` had to go. Replacing `f` must not cost `c` its
  // place. The keys are sorted, so the order in which the storage lists them doesn't matter.
  expect([...(await deviceStore.getAllKeys())].sort()).toEqual(
    ['c', 'd', 'e', 'f'].map((id) => `photo.${id}`),
  );
});
