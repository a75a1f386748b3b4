/*
 * Lets a photo arrive after 60 seconds on fake timers: phones still return it, while in browsers
 * the wait has already ended with undefined after 10 seconds.
 */
import { Platform } from 'react-native';
import { waitForPhoto, type PickedPhoto } from './photos';

const photo = { uri: 'file:///soup.jpg', name: 'soup.jpg' };

test.each([
  ['ios', photo],
  ['android', photo],
  ['web', undefined],
] as const)('on %s, waiting a minute for a photo returns %j', async (os, result) => {
  jest.useFakeTimers();
  jest.replaceProperty(Platform, 'OS', os as never);
  const pendingPhoto = new Promise<PickedPhoto>((resolve) => setTimeout(resolve, 60_000, photo));
  const waiting = waitForPhoto(pendingPhoto);
  await jest.advanceTimersByTimeAsync(60_000);
  await expect(waiting).resolves.toEqual(result);
});
